using Mochuan.Client.Features.Ai;
using Mochuan.Client.Model;
using Mochuan.Practice.Engine;
using static Mochuan.Client.Model.StoneColor;

namespace Mochuan.Tests.Features.Ai;

public sealed class PhotoBoardTests
{
    static readonly string Stones = "2000000000101".PadRight(81, '0');

    [Fact]
    public void A_board_is_written_column_by_column_and_has_its_exact_length()
    {
        var stones = RecognisedBoard.Parse(Stones, 9)!.ToRule().initPieces.Select(stone => (stone.x, stone.y, stone.side));
        Assert.Equal([(0, 0, SC_WHITE), (1, 1, SC_BLACK), (1, 3, SC_BLACK)], stones);
        Assert.Null(RecognisedBoard.Parse(Stones[1..], 9));
    }

    [Theory]
    [InlineData(SC_BLACK, 0, false, SC_BLACK)]
    [InlineData(SC_WHITE, 0, false, SC_WHITE)]
    [InlineData(SC_WHITE, 1, false, SC_BLACK)]
    [InlineData(SC_BLACK, 1, true, SC_BLACK)]
    [InlineData(SC_BLACK, 2, true, SC_WHITE)]
    public void The_AI_is_asked_for_the_colour_that_is_to_move(StoneColor first, int moves, bool passes, StoneColor toMove)
    {
        var rule = new RecognisedBoard(Stones, 9).ToRule();
        var record = new ChessData();
        record.Init(rule);
        record.setCurrStone(first);
        for (var move = 0; move < moves; move++)
            record.PutStone(5, move);
        if (passes)
            record.SkipRound();

        Assert.All([false, true], isPhoto =>
        {
            var heard = GameLine.Read(ReqKatagoParam.CreateOrleneParm(record, rule, setUpAsMoves: isPhoto).pieces)!;
            Assert.Equal((toMove, record.board.GetPieces()), (heard.ToMove, heard.Replay()!.GetPieces()));
        });
    }
}
