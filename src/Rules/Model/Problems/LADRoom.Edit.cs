namespace Mochuan.Rules.Model;

/// <summary>The problem editor: set-up stones with a title and marks, then answer lines.</summary>
public partial class LADRoom
{
    public LADEditLetter ladEditLetterList { get; private set; } = new();

    public void EditInitBoard()
    {
        chessData.Init(SmallSize);
        ladEditLetterList = new();
        // The maker chooses who moves first.
        gameInfo = new() { Sente = StoneColor.SC_NONE };
        Reset();
    }

    /// <summary>The title stands in the comment of the last set-up stone.</summary>
    public string GetTitle() => Stones.back?.comment ?? "";

    public void SetTitle(string title)
    {
        if (Stones.back is { } last)
            last.comment = CSGF.DealSpecialString(title);
    }

    /// <summary>Takes the set-up stone at a point away, or puts one where there is none.</summary>
    public void EditInitPutStone(int x, int y, StoneColor color)
    {
        if (!EditInitStoneErase(x, y))
            ChangeStones(() => Stones.push_back(new(x, y, color)));
    }

    public bool EditInitStoneErase(int x, int y)
    {
        var index = Stones.ToList().FindIndex(piece => piece.x == x && piece.y == y);
        if (index >= 0)
            ChangeStones(() => Stones.erase(index));
        return index >= 0;
    }

    /// <summary>The last stone carries the title and the marks: they pass to the stone that is last now.</summary>
    void ChangeStones(Action change)
    {
        var before = Stones.back;
        change();
        if (before is not null && Stones.back is { } last && last != before)
        {
            (last.comment, last.referencePoints) = (before.comment, before.referencePoints);
            (before.comment, before.referencePoints) = ("", new());
        }
        if (Stones.empty)
            ladEditLetterList = new();
        EditRegenerate();
    }

    /// <summary>
    /// Puts a triangle or the next free letter on a point, or takes the same kind away: 1 put, 2 no letter left, 3 taken
    /// away, 4 put in place of another mark, -1 no stone yet to hold it.
    /// </summary>
    public int EditInitPutRefpoint(int x, int y, ReferencePointType type)
    {
        if (Stones.back is not { } carrier)
            return -1;
        var there = carrier.referencePoints.FirstOrDefault(mark => mark.x == x && mark.y == y);
        bool remove = there?.type == type, isLetter = type == ReferencePointType.RPT_ALPHABET;
        var slot = ladEditLetterList.ChooseLetterNum();
        if (isLetter && !remove && !ladEditLetterList.AddLetter(slot))
            return 2;
        EditInitRefErase(x, y);
        if (remove)
            return 3;
        carrier.setReferencePoint(new(x, y, type, isLetter ? (char)('A' + slot) : '\0'));
        EditRegenerate();
        return there is null ? 1 : 4;
    }

    public void EditInitRefErase(int x, int y)
    {
        if (Stones.back?.delReferencePoint(x, y) is { type: ReferencePointType.RPT_ALPHABET } letter)
            ladEditLetterList.DeleteLetter(letter.character - 'A');
        EditRegenerate();
    }

    /// <summary>Starts an answer line; its colour moves first in the problem.</summary>
    public void EditInitColor(StoneColor color)
    {
        gameInfo.Sente = color;
        m_editBranch = new() { currStone = color };
        EditRegenerate();
    }

    /// <summary>Adds a move to what the user's line shows. False where the rules refuse it.</summary>
    public bool EditPutStone(int x, int y)
    {
        var color = m_editBranch.GetCurrStone(m_editBranch.viewRound - 1);
        chessData.board.currStone = color;
        if (!chessData.board.CanMoveAt(x, y))
            return false;
        m_editBranch.truncate(m_editBranch.viewRound - 1);
        m_editBranch.PutStone(x, y, color);
        m_editBranch.currStone = ChessUtil.GetOpponentStone(color);
        EditRegenerate();
        return true;
    }

    public void EditRetract()
    {
        if (m_editBranch.empty)
            return;
        m_editBranch.EraseLast();
        m_editBranch.LimitView();
        EditRegenerate();
    }

    public void EditSetComment(string comment)
    {
        if (!m_editBranch.empty)
            m_editBranch.back.comment = CSGF.DealSpecialString(comment);
    }

    /// <summary>Adds the user's line to the answers. False when they have it already.</summary>
    public bool EditInsertBranch(bool correct)
    {
        var line = m_editBranch;
        foreach (var move in line)
            ProblemText.Mark(move, isRight: correct && move == line.back);
        Root.ResetAll();
        var shared = 0;
        while (shared < line.size && Known(line[shared].x, line[shared].y, line[shared].side) is { Count: > 0 } known)
        {
            GoOnWith(known);
            shared++;
        }
        // A right answer may also end where a longer one goes on.
        var endsWithin = shared == line.size && correct && !IsLastRound && LastMove is { } last && !ProblemText.IsRight(last);
        if (shared < line.size || endsWithin)
        {
            var branch = Root.GetCurrBranchEx();
            var round = branch.viewRound;
            if (!branch.IsLastRound)
                branch.AddBranch(round, branch.Split(round));
            if (endsWithin)
                (branch.back.comment, branch.back.isNoAnswer) = (line.back.comment, false);
            else
                branch.AddBranch(round, new(line.Skip(shared)) { currStone = line.currStone });
        }
        Reset();
        return shared < line.size || endsWithin;
    }

    /// <summary>Takes an answer out of the problem, with the beginning that it shared only with answers that are gone.</summary>
    public void DeleteBranch(BranchPath path)
    {
        if (path.line.HasVariations)
        {
            // Longer answers begin with it.
            ProblemText.Mark(path.line.back, isRight: false);
            Reset();
            return;
        }
        for (var steps = path.info; steps is [.. var before, var (round, index)]; steps = before)
        {
            var parent = before.Aggregate(Root, (line, step) => line.GetBranch(step.branchRound, step.branchIndex)!);
            parent.DeleteBranch(round, index);
            if (round <= parent.size || parent.CorrectAnswer || parent.HasVariations)
                break;
        }
        Reset();
    }

    /// <summary>Takes an answer out of the problem to go on editing it.</summary>
    public void EditRebuild(BranchPath path)
    {
        var line = new SetPieceBranch(Root.GetMoves(path).Clone());
        DeleteBranch(path);
        line.currStone = ChessUtil.GetOpponentStone(line.back.side);
        line.Forward(0);
        m_editBranch = line;
        EditRegenerate();
    }

    /// <summary>The problem with the user's line as its only answer, as text.</summary>
    public string ToAnswerSGF()
    {
        var answer = new ChessData();
        answer.Init(chessData.board.size, initPieces: Stones);
        answer.setPiece.mainBranch.AddBranch(1, m_editBranch);
        return CSGF.LadToString(answer, gameInfo);
    }
}
