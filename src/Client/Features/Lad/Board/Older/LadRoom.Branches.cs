namespace Mochuan.Client.Features.Lad;

public sealed partial class LadRoom
{
    /// <summary>Starts a variation of the answers at the problem's start.</summary>
    public bool CreateBranch() => chessData.CreateBranch(1);
}
