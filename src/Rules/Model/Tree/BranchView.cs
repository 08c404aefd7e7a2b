namespace Mochuan.Rules.Model;

/// <summary>
/// Which variation of a line is shown, and how far. Rounds are move numbers from 1; view round v shows the moves of
/// rounds below v. A variation kept at round R stands in for the moves from R on; round 0 is the line itself.
/// </summary>
public struct BranchView()
{
    /// <summary>In place of the round that a server reports: nothing limits the view.</summary>
    public const int NoRemoteRound = -1;

    public int branchRound;
    public int branchIndex;
    public int viewRound = 1;

    public readonly int FirstRound => Math.Max(branchRound, 1);

    /// <summary>The round after the last move of the variation shown.</summary>
    public readonly int LastRound(SetPieceBranch branch) => FirstRound + branch.size;

    /// <summary>Shows a variation up to a round, or to its end for a round below 1.</summary>
    public void SwitchTo(SetPieceBranch branch, int round, int index, int view)
    {
        (branchRound, branchIndex) = (round, index);
        ShowUpTo(branch, view);
    }

    public void ShowUpTo(SetPieceBranch branch, int view)
    {
        var last = LastRound(branch);
        viewRound = view <= 0 ? last : Math.Clamp(view, FirstRound, last);
    }

    /// <summary>Shows n more moves; 0 goes to the server's round, where it reports one, and else to the end. True when the view moved.</summary>
    public bool Forward(SetPieceBranch? branch, int n, int remoteRound = NoRemoteRound)
    {
        if (n < 0 || branch is null)
            return false;
        var last = LastRound(branch);
        return MoveTo((n, remoteRound) switch
        {
            (0, NoRemoteRound) => last,
            (0, >= 0) => remoteRound,
            _ => Math.Min(viewRound + n, last),
        });
    }

    /// <summary>Shows n moves less but not less than up to a round; 0 goes there, and round 0 is the start. True when the view moved.</summary>
    public bool Backward(int n, int minRound = 0)
    {
        var first = Math.Max(minRound, FirstRound);
        return n >= 0 && MoveTo(n == 0 ? first : Math.Max(viewRound - n, first));
    }

    /// <summary>
    /// Goes to a view round, or to the end for a round below 1. True when the view moved, and also when it may not: it goes
    /// on only from the server's round, where that reports one.
    /// </summary>
    public bool GotoRound(SetPieceBranch? branch, int round, int remoteRound = NoRemoteRound)
    {
        if (round < 1)
            return Forward(branch, 0);
        if (round == viewRound)
            return false;
        if (round < viewRound)
            return Backward(viewRound - round);
        return (remoteRound != NoRemoteRound && remoteRound != viewRound) || Forward(branch, round - viewRound);
    }

    bool MoveTo(int round)
    {
        var moved = round != viewRound;
        viewRound = round;
        return moved;
    }
}
