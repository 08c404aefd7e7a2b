/*
 * Plays stones, handicaps and countings on a BoardData and compares the outcome with drawn
 * positions or point totals. Diagram turns a drawing into a board and the played board back into
 * text, so a wrong capture shows up as a different picture. Points are kept in hundredths: 375
 * stands for 3.75. The counting tests call StartCounting first, and only then mark stones or ask
 * ManualCalculate for totals.
 */
using static Mochuan.Rules.Model.PutStoneResult;
using static Mochuan.Rules.Model.StoneColor;

namespace Mochuan.Tests.Model;

public class BoardTests
{
    /// <summary>Moves are points as in records (column, row); "!" marks one that the rules refuse.</summary>
    public static TheoryData<string, string, string, string> Positions => new()
    {
        { "a ko may not be retaken at once, but after a move elsewhere",
          """
          .XO..
          X.XO.
          .XO..
          .....
          .....
          """, "Obb Xcb! Xee Oed Xcb",
          """
          .XO..
          X.XO.
          .XO..
          ....O
          ....X
          """ },
        { "a snapback takes more than the stone that took",
          """
          ..XO.
          XXXO.
          OOO..
          .....
          .....
          """, "Oba Xaa Oba",
          """
          .O.O.
          ...O.
          OOO..
          .....
          .....
          """ },
        { "suicide is refused, for one stone and for a group",
          """
          .X...
          X....
          ...XX
          ..XO.
          ...XX
          """, "Oaa! Oed! Xed",
          """
          .X...
          X....
          ...XX
          ..X.X
          ...XX
          """ },
        { "groups on several sides go at once, one that touches twice is counted once",
          """
          XOO.X
          XO.OX
          XOOOX
          XXXXX
          .....
          """, "Xda Xcb",
          """
          X..XX
          X.X.X
          X...X
          XXXXX
          .....
          """ },
        { "in a seki whoever begins loses everything",
          """
          XXXOO
          XXXOO
          XX.OO
          XX.OO
          XXXOO
          """, "Xcc Ocd",
          """
          ...OO
          ...OO
          ...OO
          ..OOO
          ...OO
          """ },
        { "a bent four in the corner comes down to a ko",
          """
          XXX.OX
          XOOOOX
          OOXXXX
          XXX...
          ......
          ......
          """, "Oda Xba Oaa Xab Oaa!",
          """
          .X.OOX
          XOOOOX
          OOXXXX
          XXX...
          ......
          ......
          """ },
    };

    [Theory]
    [MemberData(nameof(Positions))]
    public void Stones_are_played_by_the_rules(string rule, string before, string moves, string after)
    {
        var board = Diagram.Board(before, SC_BLACK);
        foreach (var move in moves.Split(' '))
        {
            // The colour comes from the move and overrides the turn, so a row can let one side
            // play twice running, as white does in "Oaa! Oed!". The two letters count from "a":
            // "Xcb!" is black at column 2, row 1, and must be refused.
            board.currStone = move[0] == 'X' ? SC_BLACK : SC_WHITE;
            int x = move[1] - 'a', y = move[2] - 'a';
            var legal = !move.EndsWith('!');
            // CanMoveAt has to be asked before PutStone, since the stone itself would change the
            // answer. A refused move must also leave the board alone, which the final drawing
            // checks.
            Assert.True(legal == board.CanMoveAt(x, y), $"{rule}: {move}");
            Assert.Equal(legal ? PUTSTONE_SUCCESS : PUTSTONE_INVALID, board.PutStone(x, y, out _));
        }
        Assert.Equal(string.Join('\n', Diagram.Lines(after)), Diagram.Text(board));
    }

    [Theory]
    [InlineData(19, 9, "dd pd dp pp jj dj pj jd jp")]
    [InlineData(13, 5, "dd jd dj jj gg")]
    [InlineData(9, 3, "cc gc cg")]
    [InlineData(9, 1, "")]
    [InlineData(11, 4, "")]
    [InlineData(19, 10, "")]
    public void Handicap_stones_have_their_points(int size, int handicap, string points)
    {
        var board = new BoardData();
        board.Init(size, handicap, new(), 0, ChessRule.CHINA);
        board.GetData(out _, out var cells, out var toMove);
        // All 19 by 19 cells are scanned whatever the board size, so a stone that landed outside a
        // smaller board would be caught too. Cells are indexed row first, while the names put the
        // column first: i = 72 is row 3, column 15, hence "pd".
        var stones = Enumerable.Range(0, 19 * 19).Where(i => cells[i / 19, i % 19].stone == SC_BLACK).Select(i => $"{(char)('a' + i % 19)}{(char)('a' + i / 19)}");
        Assert.Equal(points.Split(' ', StringSplitOptions.RemoveEmptyEntries).Order(), stones.Order());
        // Where no stones are placed, as with handicap 1 or with 4 on an 11 board, black still
        // begins; otherwise the turn goes to white.
        Assert.Equal(points == "" ? SC_BLACK : SC_WHITE, toMove);
    }

    /// <summary>Black walls off four columns and takes one stone there; white has three columns behind a wall.</summary>
    [Theory]
    [InlineData(ChessRule.CHINA, 0, 0, 4500, 3600 + 375)]
    [InlineData(ChessRule.CHINA, 2, 50, 4500, 3600 + 150)]
    [InlineData(ChessRule.JAPAN, 0, 0, 3400 + 100, 2700 + 650)]
    [InlineData(ChessRule.JAPAN, 0, 550, 3400 + 100, 2700 + 550)]
    [InlineData(ChessRule.JAPAN, 2, 0, 3400 + 100, 2700)]
    public void Points_are_area_or_territory_with_prisoners(ChessRule rule, int handicap, int komi, int black, int white)
    {
        // The walls fill columns 4 and 5 over nine rows. By area black owns columns 0 to 4, 45
        // points, and white columns 5 to 8, 36 points.
        var walls = Enumerable.Range(0, 9).SelectMany(y => new SetPiece[] { new(4, y, SC_BLACK), new(5, y, SC_WHITE) });
        var board = new BoardData();
        board.Init(9, handicap, new(walls), komi, rule);
        // White's corner stone has to be captured by real moves to become a prisoner. It goes down
        // while (0, 1) is still free, and black's last move there takes it.
        board.Regenerate([new(1, 0, SC_BLACK), new(0, 0, SC_WHITE), new(0, 1, SC_BLACK)]);
        board.StartCounting();
        board.ManualCalculate(out var blackPoints, out var whitePoints, out _);
        // By territory black has 36 points less the two stones played inside, so 34, and one more
        // for the prisoner. White has three empty columns, 27 points, with a komi of 650 when 0 is
        // passed and none at handicap 2.
        Assert.Equal((black, white), (blackPoints, whitePoints));
    }

    [Fact]
    public void Dead_stones_can_be_marked_by_hand()
    {
        var board = Diagram.Board(
            """
            ..XO.
            ..XO.
            O.XO.
            ..XO.
            ..XO.
            """, SC_BLACK);
        board.StartCounting();
        // The white stone at the left keeps those two columns from being black's, so black has
        // only five stones. White has ten points at the right, that stone and 375.
        Assert.Equal((500, 1475), Count());
        board.EditPrisoner(0, 2);
        Assert.Equal((1500, 1375), Count());
        // An empty point can be marked as well: the whole right column stops counting, and white
        // falls by 500.
        board.EditPrisoner(4, 4);
        Assert.Equal((1500, 875), Count());
        // Marking works as a toggle on the region, so another point of the same column undoes the
        // mark made at (4, 4).
        board.EditPrisoner(4, 0);
        board.EditPrisoner(0, 2);
        Assert.Equal((500, 1475), Count());

        (int black, int white) Count()
        {
            board.ManualCalculate(out var black, out var white, out _);
            return (black, white);
        }
    }
}
