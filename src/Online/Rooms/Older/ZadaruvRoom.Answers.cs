namespace Mochuan.Online;

/// <summary>Stepping through the answer.</summary>
public sealed partial class ZadaruvRoom
{
    /// <summary>Back to the start of the problem.</summary>
    public void EndSeeAnswer()
    {
        ladRoom.Reset();
        IsSeeAnswer = false;
    }

    /// <summary>The problem's reply; correct is 2 when the line ends with it.</summary>
    public void MoveNextStep(out int correct)
    {
        correct = 0;
        if (!IsTry)
            ladRoom.GetNextMove(out correct);
    }

    public bool IsLastRound => !IsTry && ladRoom.IsLastRound;

    /// <summary>Whether this is how the right answer goes on.</summary>
    public bool IsThisHandIsSameWithRightBranch(int row, int col, StoneColor color) =>
        NextCorrectMove is { } move && (move.y, move.x, move.side) == (row, col, color);
}
