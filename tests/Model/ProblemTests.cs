/*
 * Loads, solves and edits life-and-death problems through LADRoom and ZadaruvRoom, using one small
 * corner problem for reading and rooms built by the editor for writing. Open goes from SGF text to
 * a room that is ready to play. Answer and Answers do the reverse work for the editor: one enters
 * a line of moves, the other lists the stored lines as text. Several tests send an edited room
 * through LadToString and Open, so that what was made is judged by what can be read back.
 */
using static Mochuan.Rules.Model.PutStoneResult;
using static Mochuan.Rules.Model.StoneColor;

namespace Mochuan.Tests.Model;

public sealed class ProblemTests : IDisposable
{
    /// <summary>
    /// The stones lie in columns 16 to 18 of a 19 board, which become 10 to 12 after the move to
    /// 13. After B[sb] white has two replies, and the same black move, B[sd], is right after one
    /// and wrong after the other. A second C[] follows the comment on the right answer and must not
    /// wipe it.
    /// </summary>
    const string Corner = """
        (;CA[gb2312]SZ[19]SE[B]C[[2f5446]黑先[-]]AB[qa][qb]LB[ra:C]AW[ra][rb]TR[sa]
        (;B[sb](;W[sc];B[sd]C[正解]C[])(;W[se];B[sd]C[失败]))
        (;B[sc]C[错误]))
        """;

    readonly TestWorld world = new();

    public void Dispose() => world.Dispose();

    static LADRoom Open(string text)
    {
        var room = new LADRoom();
        Assert.True(CSGF.SGF2LDChessData(text, room.GetChessData(), room.gameInfo));
        // Init comes after reading, because it prepares the room from the chess data that was just
        // filled.
        room.Init();
        return room;
    }

    [Theory]
    [InlineData("SE[B]")]
    [InlineData("SE[B];")] // the stones in a node of their own
    public void A_corner_problem_moves_to_a_small_board_with_its_marks(string endOfHeader)
    {
        var room = Open(Corner.Replace("SE[B]", endOfHeader));
        room.GetChessData().board.GetData(out var size, out var cells, out var toMove);
        Assert.Equal((13, SC_BLACK, "[2f5446]黑先[-]"), (size, toMove, room.GetCurrentComment()));
        // Cells are row first: "ra" is column 17, less 6 gives 11, in row 0. The white stone and
        // its letter must move together.
        Assert.Equal((SC_WHITE, 'C'), (cells[0, 11].stone, cells[0, 11].referencePointValue));
        Assert.Equal(ReferencePointType.RPT_TRIANGLE, cells[0, 12].referencePointType);
        // With one stone at the far left the position no longer fits a corner, and the board stays
        // at 19.
        Assert.Equal(19, Open(Corner.Replace("[qa]", "[aa]")).GetChessData().board.size);
    }

    [Fact]
    public void Moves_are_judged_by_the_problem()
    {
        var room = Open(Corner);
        // The tuple is evaluated from left to right, so PutStone has set correct before it is
        // read. An occupied point gives -1, and 0 means that nothing is solved.
        Assert.Equal((PUTSTONE_OCCUPIED, -1), (room.PutStone(11, 0, out var correct), correct));
        Assert.Equal((PUTSTONE_SUCCESS, 0), (room.PutStone(12, 1, out correct), correct));
        room.GetNextMove(out correct);
        Assert.Equal(0, correct);
        // The room may choose either white reply. Row 2 is "sc", after which black's answer is
        // right; otherwise it was "se" and the same point fails.
        var good = room.LADWhiteSetPiece!.y == 2;
        Assert.Equal((PUTSTONE_SUCCESS, good ? 1 : 0), (room.PutStone(12, 3, out correct), correct));
        Assert.Equal(good ? "正解" : "失败", room.GetCurrentComment());
        Assert.True(room.IsLastRound);

        room.Reset();
        // A free point that is not in the tree is refused as invalid.
        Assert.Equal((PUTSTONE_INVALID, 0), (room.PutStone(0, 12, out correct), correct));
    }

    [Fact]
    public void The_answer_can_be_stepped_through_and_played_on_from()
    {
        var room = new ZadaruvRoom();
        Assert.True(room.InitWithSGFString(Corner));
        room.SeeAnswer();
        // The answer has three moves and the last round is one more, 4; one step back makes it 3.
        Assert.Equal((1, 4), Rounds());
        room.Backward(1);
        // The third answer move is next, at column 12, row 3. This method takes the row first, and
        // the swapped pair must not match.
        Assert.True(room.IsThisHandIsSameWithRightBranch(row: 3, col: 12, SC_BLACK));
        Assert.False(room.IsThisHandIsSameWithRightBranch(row: 12, col: 3, SC_BLACK));
        room.StartTry();
        Assert.Equal(SC_BLACK, room.GetCurStoneColor());
        Assert.Equal(PUTSTONE_TRY_PUT_SUCCESS, room.PutStone(6, 7, out _));
        // Trying starts its own count at round 3. IsExistStoneInThePos gives false while the tried
        // stone stands there and true once StopTry has taken it away, so true means that the point
        // is free.
        Assert.Equal(((3, 4), false), (Rounds(), room.IsExistStoneInThePos(6, 7)));
        // A task may speak of its marked stones.
        Assert.Equal('C', room.GetCurHandBoardSliceInfo().pCells[0, 11].referencePointValue);
        room.StopTry();
        Assert.Equal(((1, 3), true), (Rounds(), room.IsExistStoneInThePos(6, 7)));

        // Tried from within the answer, its moves can be stepped back too.
        room.StartTryInSeeAnswerStatusByHand();
        Assert.Equal((1, 3), Rounds());
        // Nine steps are more than there are, and stepping back stops at round 1 with black to
        // move.
        room.Backward(9);
        Assert.Equal(((1, 1), SC_BLACK), (Rounds(), room.GetCurStoneColor()));

        (int start, int last) Rounds() => (room.GetCurHandBoardSliceInfo().startRound, room.GetCurHandBoardSliceInfo().lastRound);
    }

    [Fact]
    public void The_editor_has_five_letters_and_uses_freed_ones_again()
    {
        var room = new LADRoom();
        room.EditInitBoard();
        room.EditInitPutStone(9, 9, SC_BLACK);
        // The result is 1 for a mark that was placed and 2 for the sixth letter, when A to E are
        // in use.
        Assert.Equal([1, 1, 1, 1, 1, 2], Enumerable.Range(0, 6).Select(x => room.EditInitPutRefpoint(x, 0, ReferencePointType.RPT_ALPHABET)).ToList());
        // Erasing frees D, and the triangle put over a letter frees B. The next letter takes the
        // lowest free one, B, which leaves D, number 3 counted from 0.
        room.EditInitRefErase(3, 0);
        room.EditInitPutRefpoint(1, 0, ReferencePointType.RPT_TRIANGLE);
        room.EditInitPutRefpoint(5, 0, ReferencePointType.RPT_ALPHABET);
        Assert.Equal('B', room.GetChessData().setPiece.initBranch.back.referencePoints.back.character);
        Assert.Equal(3, room.ladEditLetterList.ChooseLetterNum());
        // Removing the only stone takes the marks with it, so the letters start again at 0.
        room.EditInitStoneErase(9, 9);
        Assert.Equal(0, room.ladEditLetterList.ChooseLetterNum());
    }

    [Fact]
    public void A_problem_that_was_made_can_be_read_back()
    {
        var room = new LADRoom();
        room.EditInitBoard();
        // Marks need a stone on the board first; without one the result is -1.
        Assert.Equal(-1, room.EditInitPutRefpoint(1, 1, ReferencePointType.RPT_TRIANGLE));
        room.EditInitPutStone(0, 0, SC_BLACK);
        room.SetTitle("做活(难)");
        // A new mark gives 1, a letter over the triangle 4, and a letter on the same point again
        // 3.
        Assert.Equal([1, 1, 4, 3], new[] { (1, 1), (2, 2), (1, 1), (1, 1) }.Select((point, i) =>
            room.EditInitPutRefpoint(point.Item1, point.Item2, i == 0 ? ReferencePointType.RPT_TRIANGLE : ReferencePointType.RPT_ALPHABET)));
        // This stone is put after the marks, which must still be found on the last initial piece
        // when the problem is read back.
        room.EditInitPutStone(3, 3, SC_WHITE);

        Assert.True(Answer(room, "ee ff gg", correct: true));
        Assert.True(Answer(room, "ee ff hh ii", correct: false));
        // The same moves are refused a second time, even with the other verdict.
        Assert.False(Answer(room, "ee ff gg", correct: false));

        var read = Open(CSGF.LadToString(room.GetChessData(), room.gameInfo));
        // Round brackets are dropped from the title on the way through the text.
        Assert.Equal("做活难", read.GetTitle());
        Assert.Equal('A', read.GetChessData().setPiece.initBranch.back.referencePoints.back.character);
        Assert.Equal(["True eeffgg", "False eeffhhii"], Answers(read));
        read.DeleteBranch(read.GetAllPath().First(path => path.correct));
        Assert.Equal(["False eeffhhii"], Answers(read));
    }

    [Fact]
    public void Answers_that_are_taken_back_leave_nothing_but_what_was_entered()
    {
        var room = new LADRoom();
        room.EditInitBoard();
        room.EditInitPutStone(12, 12, SC_WHITE);
        (string Moves, bool Correct)[] answers = [("ee", true), ("ee ff gg", false), ("ee ff hh ii", false), ("ee ff hh jj", false), ("aa bb", true), ("aa cc", false)];
        // The lines share their beginnings on purpose: "ee" is an answer and also the start of
        // three others.
        Assert.All(answers, answer => Assert.True(Answer(room, answer.Moves, answer.Correct)));

        (int Taken, string[] Left)[] steps = [(1, ["True ee", "False eeffhhii", "False eeffhhjj", "True aabb", "False aacc"]),
            (0, ["False eeffhhii", "False eeffhhjj", "True aabb", "False aacc"]), (1, ["False eeffhhii", "True aabb", "False aacc"]),
            (0, ["True aabb", "False aacc"]), (0, ["False aacc"]), (0, [])];
        foreach (var (taken, left) in steps)
        {
            // The index refers to the list as it stands after the previous step. Taking out "ee"
            // in the second step removes only that answer, as the longer lines still need its
            // move.
            room.EditRebuild(room.GetAllPath()[taken]);
            Assert.Equal(left, Answers(room));
        }
        Assert.True(Answer(room, "ee", correct: true));
        Assert.True(Answer(room, "ee ff", correct: false));
        // The reverse case: taking out the longer line must leave the shorter answer it grew from.
        room.EditRebuild(room.GetAllPath()[1]);
        Assert.Equal(["True ee"], Answers(room));

        // The same answers, however they are entered, and also after one was taken out to be saved again.
        room.EditRebuild(room.GetAllPath()[0]);
        // An answer may end in the middle of a line that exists already, but entering it twice is
        // refused.
        Assert.All([("ee ff gg", true), ("ee", true)], answer => Assert.True(Answer(room, answer.Item1, answer.Item2)));
        Assert.False(Answer(room, "ee", correct: true));
        // The shorter answer is listed first, so index 0 is "ee" although it was entered last.
        room.EditRebuild(room.GetAllPath()[0]);
        Assert.Equal(["True eeffgg"], Answers(room));
        Assert.True(Answer(room, "ee", correct: true));
        Assert.Equal(["True ee", "True eeffgg"], Answers(Open(CSGF.LadToString(room.GetChessData(), room.gameInfo))));
    }

    [Theory]
    [InlineData("这样不正确", false, "这样不正确")]
    [InlineData("Push from the right", false, "Push from the right")]
    [InlineData("Right", false, "Right")]
    [InlineData("好手", true, "好手")]
    [InlineData("正确", true, "正确")]
    [InlineData("", true, "正解")]
    [InlineData("", false, "")]
    public void What_its_maker_has_marked_decides_whether_an_answer_is_right_and_every_comment_stays(string comment, bool isRight, string said)
    {
        var made = new LADRoom();
        made.EditInitBoard();
        made.EditInitPutStone(12, 12, SC_WHITE);
        made.EditInitColor(SC_BLACK);
        // Only the last move may carry the verdict. The first comment contains the word for
        // "correct" and must not make a wrong line right.
        foreach (var (x, words) in new[] { (0, "正确的第一手"), (1, ""), (2, comment) })
        {
            made.EditPutStone(x, 0);
            made.EditSetComment(words);
        }
        Assert.True(made.EditInsertBranch(isRight));

        var room = Open(CSGF.LadToString(made.GetChessData(), made.gameInfo));
        Assert.Equal(isRight, room.GetAllPath().Single().correct);
        Assert.Equal(eSiHuoQiPutStoneResult.PUTSTONE_SUCCESS_GO_NEXT_ROUND, ProblemJudge.Play(room, 0, 0, () => { }));
        // Move takes the row first, so this is column 2 of row 0, the third move; white's reply at
        // column 1 was made after Play.
        Assert.Equal(isRight, ProblemJudge.IsSolved(ProblemJudge.Move(room, 0, 2)));
        Assert.Equal(said, room.GetCurrentComment());
    }

    static bool Answer(LADRoom room, string moves, bool correct)
    {
        // Only the first colour is set; EditPutStone gets just a point, so the colours of later
        // moves follow by turn.
        room.EditInitColor(SC_BLACK);
        foreach (var move in moves.Split(' '))
            Assert.True(room.EditPutStone(move[0] - 'a', move[1] - 'a'));
        return room.EditInsertBranch(correct);
    }

    static IEnumerable<string> Answers(LADRoom room)
    {
        // The paths are fetched at once, but their moves are turned into text only when the result
        // is enumerated, so compare it before the tree changes.
        var root = room.GetChessData().setPiece.mainBranch;
        return room.GetAllPath().Select(path =>
            $"{path.correct} {string.Concat(root.GetMoves(path).Select(move => $"{(char)('a' + move.x)}{(char)('a' + move.y)}"))}");
    }
}
