using proto.task;

namespace Mochuan.Client.Features.Tasks;

/// <summary>The money tree as the server last told of it.</summary>
public sealed record GoldTreeStatus(AppOnlineTreeStatus Stage, TaskOnlineTreeCurStatus Status)
{
    /// <summary>For a tap on a tree that is not ripe.</summary>
    public string WaitingWords { get; init; } = "";

    public string TipContent { get; init; } = "";

    public string Brief { get; init; } = "";

    public bool IsRipe => Stage == AppOnlineTreeStatus.AOTS_ARE_RIPE;

    /// <summary>A crop waits.</summary>
    public bool TaskNeedToGetReward => Stage != AppOnlineTreeStatus.AOTS_PLANTING_END && Status.mature_fruit_trees_remaining_time is not > 0;

    public long Coins => Status.award_money ?? 0;

    public string Picture => "ui://Task/" + (AppOnlineTreeType?)Status.tree_type switch
    {
        AppOnlineTreeType.AOTT_APP_PANTAO => "peach-tree-",
        AppOnlineTreeType.AOTT_APP_SHENXIAN => "fairy-tree-",
        _ => "tree-",
    } + Stage switch
    {
        AppOnlineTreeStatus.AOTS_ARE_RIPE => "ripe",
        AppOnlineTreeStatus.AOTS_ARE_PLANTING => "growing",
        AppOnlineTreeStatus.AOTS_PLANTING_END => "finished",
        _ => "sapling",
    };
}
