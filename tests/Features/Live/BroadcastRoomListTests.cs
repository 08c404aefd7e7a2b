using Mochuan.Client.Features.Live;
using proto.broadcast_svr_mgr;

namespace Mochuan.Tests.Features.Live;

public sealed class BroadcastRoomListTests
{
    readonly BroadcastRoomList list = new();

    [Fact]
    public void Windows_join_into_one_list_without_hot_and_ended_games()
    {
        using var world = new TestWorld();
        list.Add(Window(0, total: 6, 1, 2, 3, 4), Window(0, total: 1, 2));
        Assert.Equal([1, 3, 4], Rooms());
        list.Add(Window(3, total: 6, 14, 15, 16), hot: null);
        Assert.Equal([1, 3, 14, 15, 16], Rooms());
        list.Add(Window(9, total: 12, 20), Window(0, total: 0));
        Assert.Equal([1, 2, 3, 14, 15, 16], Rooms());
        list.Add(Window(0, total: 2, 21, 22), hot: null);
        Assert.Equal([21, 22], Rooms());
    }

    IEnumerable<int> Rooms() => list.m_lisRoomList.Select(room => room.room_info.room_key.room_id!.Value);

    static FetchRoomResult Window(int start, int total, params int[] rooms)
    {
        var window = new FetchRoomResult { start_index = start, total_count = total };
        window.sort_rooms.AddRange(rooms.Select(id => new SortedRoomBriefInfo { broadcast_svr_info = new(), room_info = new() { room_key = new() { room_id = id, create_time = 1 } } }));
        return window;
    }
}
