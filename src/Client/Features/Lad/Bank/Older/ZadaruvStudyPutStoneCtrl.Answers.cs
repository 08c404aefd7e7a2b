namespace Mochuan.Client.Features.Lad;

public sealed partial class ZadaruvStudyPutStoneCtrl
{
    /// <summary>Whether a stone there would leave the answer that is shown.</summary>
    public bool IsTryPutStoneInSeeAnswer(int row, int col) =>
        Board.Room.IsSeeAnswer && !Board.Room.IsThisHandIsSameWithRightBranch(row, col, Board.Room.GetCurStoneColor());
}
