using Mochuan.Client.Features.Ai;
using Mochuan.Practice.Engine;
using static Mochuan.Rules.Model.StoneColor;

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
    [InlineData(89, false, "abcd")]
    [InlineData(90, false, "bdac")]
    [InlineData(-90, false, "cadb")]
    [InlineData(180, true, "badc")]
    public void A_frame_is_turned_and_then_flipped(int angle, bool isMirrored, string upright) =>
        Assert.Equal(upright, new string(CameraPixels.Upright("abcd".ToCharArray(), 2, angle, isMirrored)));

    [Fact]
    public void A_problem_has_its_own_upload_size_and_kind_of_link()
    {
        using var world = new TestWorld();
        Assert.Equal([1280, 860, 600, 600, 600], RecognitionType.All.Select(type => type.Upload.resolution));
        Assert.EndsWith("?type=2&chess=1", RecognitionType.All[^1].ShareLink(new("1", 1)));
    }

    [Theory]
    [InlineData(SC_BLACK, 0, false, SC_BLACK)]
    [InlineData(SC_WHITE, 0, false, SC_WHITE)]
    [InlineData(SC_WHITE, 1, false, SC_BLACK)]
    [InlineData(SC_BLACK, 1, true, SC_BLACK)]
    [InlineData(SC_BLACK, 2, true, SC_WHITE)]
    public void The_AI_is_asked_for_the_colour_that_is_to_move(StoneColor first, int moves, bool passes, StoneColor toMove)
    {
        using var world = new TestWorld();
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
