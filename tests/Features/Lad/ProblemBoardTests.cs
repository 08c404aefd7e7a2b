using Mochuan.Client.Features.Lad;
using Mochuan.Client.Ui.Board;

namespace Mochuan.Tests.Features.Lad;

public sealed class ProblemBoardTests : IDisposable
{
    readonly TestWorld world = new();
    TimeSpan now;

    public void Dispose() => world.Dispose();

    [AvaloniaTheory]
    [InlineData("(;B[aa]C[正解])", "aa", "solved", 1)]
    [InlineData("(;B[aa]C[正解])", "bb", "wrong", 1)]
    [InlineData("(;B[aa]C[正解])", "ee aa", "refused solved", 1)]
    [InlineData("(;B[aa]C[Right])", "aa", "wrong", 1)]
    [InlineData("(;B[aa]C[正确？失败];W[bb])", "aa", "wrong", 1)]
    [InlineData("(;B[aa];W[bb])", "aa cc", "followed wrong", 2)]
    [InlineData("(;B[aa];W[bb]C[正解])", "aa", "followed solved", 2)]
    [InlineData("(;B[aa];B[bb]C[正解])", "aa", "wrong", 1)]
    [InlineData("(;B[aa];W[bb](;B[cc]C[正解])(;B[dd]C[正解]))", "aa dd", "followed solved", 3)]
    [InlineData("(;B[aa]C[正解];W[bb];B[cc])", "aa", "solved", 3, LadController.OneMoveExercise)]
    [InlineData("(;B[aa];W[bb];B[cc]C[正解])", "aa", "wrong", 1, LadController.OneMoveExercise)]
    public void Moves_are_judged_by_the_problems_lines(string lines, string taps, string verdicts, int stones, int kind = 0)
    {
        var (board, told) = Load(lines);
        board.Solving.NewType = kind;
        foreach (var tap in taps.Split(' '))
        {
            board.PutStone(tap[0] - 'a', tap[1] - 'a');
            PassTwoSeconds();
        }
        Assert.Equal((verdicts, stones), (string.Join(' ', told), board.Model.Board.DisPlayRound));
    }

    [AvaloniaFact]
    public void The_reply_to_a_problem_that_was_replaced_is_dropped()
    {
        var (board, told) = Load("(;B[aa];W[bb])");
        board.PutStone(0, 0);
        board.LoadSgf("(;SZ[9]AB[ee](;B[cc];W[dd]))");
        PassTwoSeconds();
        Assert.Equal(("followed", 0), (Assert.Single(told), board.Model.Board.DisPlayRound));
    }

    [AvaloniaFact]
    public void A_stone_tried_after_stepping_back_replaces_the_later_ones()
    {
        var (board, _) = Load("(;B[aa]C[正解])");
        board.SetTryStone();
        foreach (var x in new[] { 1, 2, 3 })
            board.PutStone(x, 0);
        board.Backward(2);
        board.PutStone(5, 0);
        Assert.Contains(";B[ba];W[fa]C[])", board.Model.ToSgf());
    }

    [AvaloniaFact]
    public void A_new_variation_joins_the_answers()
    {
        var room = Load("(;B[aa]C[正解])").Item1.Model.Room;
        var before = room.GetChessData().setPiece.GetBranchNum(1, SetPieceData.NormalBranch);
        Assert.True(room.CreateBranch());
        Assert.Equal(before + 1, room.GetChessData().setPiece.GetBranchNum(1, SetPieceData.NormalBranch));
    }

    [AvaloniaFact]
    public void Liberties_and_tigers_mouths_are_found()
    {
        var model = new ChessBoardModel();
        model.LoadSgfInfo("(;SZ[9]SE[B]AB[aa]AW[de][ed][fe])");
        Assert.Equal([(0, 1), (1, 0)], model.GetQiPos(StoneColor.SC_BLACK));
        Assert.Equal((true, (-1, 0), 3), model.IsQi(4, 4, StoneColor.SC_WHITE));
        Assert.Equal((true, false), (model.IsTigerMouth(4, 4, StoneColor.SC_BLACK), model.IsTigerMouth(4, 4, StoneColor.SC_WHITE)));
    }

    static (BoardView Board, List<string> Told) Load(string lines)
    {
        var (board, told) = (new BoardView(new RezovEvBoard()), new List<string>());
        board.LoadSgf($"(;SZ[9]SE[B]AB[ee]{lines})");
        board.SetPutType(StoneType.Lad);
        board.Solving.Judged += result => told.Add(result switch
        {
            PutStoneResult.PUTSTONE_SUCCESS => board.Solving.IsCorrect ? "solved" : "followed",
            PutStoneResult.PUTSTONE_INVALID => "wrong",
            _ => "refused",
        });
        return (board, told);
    }

    void PassTwoSeconds()
    {
        for (var frame = 0; frame < 20; frame++)
            world.World.Tick(now += TimeSpan.FromSeconds(0.1));
    }
}
