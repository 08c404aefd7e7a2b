using Mochuan.Practice.Engine.Net;

namespace Mochuan.Tests.Practice.Engine;

public sealed class PositionTests
{
    /// <summary>The engine's own board is made for speed. In random games it allows what the rules allow, and takes the same stones.</summary>
    [Theory]
    [InlineData(5, 40)]
    [InlineData(9, 10)]
    [InlineData(19, 1)]
    public void The_engines_board_keeps_the_rules_of_the_game(int size, int games)
    {
        var chance = new Random(size);
        for (var game = 0; game < games; game++)
        {
            var (position, board) = (new Position(size), new BoardData());
            board.Init(size, 0, new vector<SetPiece>(), 0, ChessRule.CHINA);
            for (var move = 0; move < 4 * size * size; move++)
            {
                board.GetData(out _, out var cells, out _);
                for (var point = 0; point < position.Pass; point++)
                {
                    var (y, x) = Math.DivRem(point, size);
                    Assert.Equal((move, point, (byte)cells[y, x].stone, board.CanMoveAt(x, y)), (move, point, position.Stones[point], position.Allows(point)));
                }
                var allowed = Enumerable.Range(0, position.Pass).Where(position.Allows).ToArray();
                if (allowed.Length == 0)
                    break;
                var chosen = allowed[chance.Next(allowed.Length)];
                position.Play(chosen);
                board.PutStone(chosen % size, chosen / size, out _);
                board.currStone = ChessUtil.GetOpponentStone(board.currStone);
            }
        }
    }
}
