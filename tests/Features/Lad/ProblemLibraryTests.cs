using System.Text.RegularExpressions;
using Mochuan.Client.Features.Lad;
using Mochuan.Practice.Problems;

namespace Mochuan.Tests.Features.Lad;

public sealed class ProblemLibraryTests
{
    const string Point = @"\[[i-s][a-k]\]", Comment = @"C\[[^\[\]A-Z]+\]";

    /// <summary>The form that every problem board can read: Black to play, in the top right corner, the lines in brackets.</summary>
    static readonly Regex Form = new(
        $@"^\(;CA\[gb2312\]SZ\[19\]SE\[B\]AB({Point})+AW({Point})+(TR({Point})+)?{Comment}\((;[BW]{Point}({Comment})?|[()])+\)\)$");

    [Fact]
    public void Every_problem_is_well_formed_and_every_line_of_it_can_be_played_to_its_verdict()
    {
        foreach (var problem in ProblemLibrary.All)
        {
            Assert.Matches(Form, problem.Sgf);
            Assert.Equal(problem.Sgf, UtilityTools.gb2312_utf8(problem.Sgf));
            Assert.DoesNotMatch(@"(?i)right|正确|(?<!C\[)正解|正解(?!\]\))|\);", problem.Sgf);
            var model = new ChessBoardModel();
            Assert.True(model.LoadSgfInfo(problem.Sgf));
            Assert.Equal(BoardSize.BS_13, model.Board.size);

            var root = model.Room.GetChessData().setPiece.mainBranch;
            var lines = model.Room.GetAllPath().ConvertAll(path => root.GetMoves(path).ToList());
            Assert.Distinct(lines.Select(line => string.Join(' ', line.Select(move => (move.x, move.y)))));
            var (right, wrong) = (lines.FindAll(line => line[^1].comment == "正解"), lines.FindAll(line => line[^1].comment != "正解"));
            var key = Assert.Single(right.Select(line => (line[0].x, line[0].y)).Distinct());
            Assert.All(right, line => Assert.Equal(StoneColor.SC_BLACK, line[^1].side));
            Assert.NotEmpty(wrong);
            Assert.All(wrong, line => Assert.True(line is [var move, var reply] && (move.x, move.y) != key && reply.comment.StartsWith("失败"), $"{problem.Id}"));
            foreach (var line in lines)
            {
                model.Room.Reset();
                Assert.All(line, move => Assert.True(move.side == model.Board.currStone && model.Room.EditPutStone(move.x, move.y), $"{problem.Id}"));
            }
        }
    }

    [Fact]
    public void No_position_stands_twice_and_every_level_and_topic_is_long_enough_to_go_on_into()
    {
        Assert.Distinct(ProblemLibrary.All.Select(problem => problem.Id));
        Assert.Distinct(ProblemLibrary.All.Select(problem => problem.Sgf.Split("C[")[0]));
        Assert.All(ProblemLibrary.All.CountBy(problem => problem.Level), level => Assert.InRange(level.Value, 150, int.MaxValue));
        Assert.All(ProblemLibrary.All.CountBy(problem => (problem.Level, problem.Topic)), topic => Assert.InRange(topic.Value, 3, 99));
        // Whoever solves a problem of the tower goes on to the next number.
        foreach (var level in ProblemLibrary.All.GroupBy(problem => problem.TowerId / LADData.IdsPerLevel))
            Assert.Equal(Enumerable.Range(level.Key * LADData.IdsPerLevel + 1, level.Count()), level.Select(problem => problem.TowerId).Order());
    }
}
