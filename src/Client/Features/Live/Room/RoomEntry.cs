using proto.broadcast_svr_mgr;

namespace Mochuan.Client.Features.Live;

/// <summary>An attempt to enter a room. It replaces the watched room only when the room's server has agreed.</summary>
/// <param name="Neighbours">The rooms of the list that it was chosen from; empty for a room entered from elsewhere.</param>
/// <param name="IsForced">The room may take the place of the user's own game.</param>
sealed record RoomEntry(RoomKey Key, IReadOnlyList<SortedRoomBriefInfo> Neighbours, bool IsForced = false)
{
    readonly Held<EventViewSceneBase> startedOn = new() { Value = SceneMgr.Inst.CurrentScene };

    /// <summary>The room's description and server; null until the manager has named them.</summary>
    public SortedRoomBriefInfo? Room { get; set; }

    /// <summary>Goes on where the room is gone; false where no other follows. Null for a room that the user has chosen itself.</summary>
    public Func<bool>? GoOn { get; init; }

    /// <summary>What the user waits behind, if he does.</summary>
    public Ring? Ring { get; init; }

    /// <summary>When the user reads that nobody answers. A room that comes later must not take the page from him.</summary>
    public double Deadline { get; set; } = double.PositiveInfinity;

    /// <summary>False once the user has taken the ring away or gone to another screen, or his next game has begun. An own game that ends meanwhile does not count as that.</summary>
    public bool IsStillWanted => World.Current.Time <= Deadline && Ring is not { IsLeft: true } && IsWaitedFor;

    bool IsWaitedFor => (SceneMgr.Inst.CurrentScene == startedOn.Value && !(SceneMgr.Inst.IsPlaying && GameData.Inst.CanPutStone))
        || (IsForced && SceneMgr.Inst.CurSceneName == SceneType.GameEndScene);
}
