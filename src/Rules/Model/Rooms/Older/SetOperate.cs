namespace Mochuan.Rules.Model;

/// <summary>One entry of a room's log; the point is packed as servers send it.</summary>
public sealed record SetOperate(SetOperate.EMOperateType type, int branchround, int set_piece)
{
    public enum EMOperateType
    {
        OT_SETPIECE = 1,
        OT_UNDO,
        OT_SKIPROUND,
    }
}
