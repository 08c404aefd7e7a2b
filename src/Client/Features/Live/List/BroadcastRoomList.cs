using proto.broadcast_svr_mgr;

namespace Mochuan.Client.Features.Live;

/// <summary>The games of one kind, as far as the server has told them.</summary>
public sealed class BroadcastRoomList
{
    readonly OverlapList<SortedRoomBriefInfo> all = new();

    /// <summary>The games that the slide show leads with.</summary>
    public IReadOnlyList<SortedRoomBriefInfo> m_hotRoomList { get; private set; } = [];

    /// <summary>The others.</summary>
    public IReadOnlyList<SortedRoomBriefInfo> m_lisRoomList { get; private set; } = [];

    /// <summary>Whether the server has answered at all.</summary>
    public bool IsKnown { get; private set; }

    public void Add(FetchRoomResult window, FetchRoomResult? hot)
    {
        IsKnown = true;
        if (hot is not null)
            m_hotRoomList = hot.count < 0 ? [] : hot.sort_rooms.FindAll(LiveInfo.IsComplete);
        all.AddList(window.sort_rooms, window.start_index ?? 0, window.total_count ?? 0);
        // Entries beyond the total are stale: games have ended since.
        var known = window.total_count is { } total ? all.List.Take(total) : all.List;
        m_lisRoomList = [.. known.Where(room => LiveInfo.IsComplete(room) && !m_hotRoomList.Any(other => IsSame(room, other)))];
    }

    static bool IsSame(SortedRoomBriefInfo one, SortedRoomBriefInfo other) =>
        one.room_info.room_key is { } key && other.room_info.room_key is { } otherKey
        && (key.room_id, key.create_time) == (otherKey.room_id, otherKey.create_time);
}
