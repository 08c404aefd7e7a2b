namespace Mochuan.Online;

/// <summary>A second study room, for a try beside the first one's variation. It takes stones only in a mode for stones.</summary>
public sealed class TryRefBookRoom : RefBookRoom
{
    public override PutStoneResult PutStoneLocal(int x, int y) =>
        boardOp is { active: true, isExplainPuting: true } ? base.PutStoneLocal(x, y) : PutStoneResult.PUTSTONE_INVALID;
}
