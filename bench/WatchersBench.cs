using BenchmarkDotNet.Attributes;
using Mochuan.Tests.Practice;
using proto.broadcast_svr;

namespace Mochuan.Bench;

/// <summary>The time from a player's move until all 200 watchers of the game have it. It should stay under 100 ms.</summary>
/// <remarks>The service and all clients share one thread here. The service's own loop adds up to one frame of 25 ms.</remarks>
[InvocationCount(16)]
public class WatchersBench
{
    const int Watchers = 200, Lines = 19;

    PracticeService service = null!;
    PracticePlayer[] players = null!, watchers = null!;
    int moves;

    [GlobalSetup]
    public void FillRoom()
    {
        service = new PracticeService();
        var (black, white) = service.BeginGame();
        players = [black, white];
        watchers = [.. Enumerable.Range(0, Watchers).Select(number => service.LogIn($"watcher{number}"))];
        foreach (var watcher in watchers)
            watcher.Ask<EnterRoomRequest, EnterRoomResponse>(BroadCastSvrMessageID.ENTER_ROOM, new() { room_key = service.Context.Games.Rooms[0].Key });
    }

    [Benchmark]
    public void MoveReachesAllWatchers()
    {
        // Every other line stays empty, so that nothing is captured.
        var mover = players[moves % 2];
        mover.Stamp = moves;
        Assert.Equal(0, mover.Move(moves % Lines, moves / Lines * 2));
        moves++;
        foreach (var watcher in watchers)
            Assert.Equal(moves + 1, watcher.Hear<OperationNotify>(BroadCastSvrMessageID.OPERATION_NOTIFY).opt.seq);
    }

    [GlobalCleanup]
    public void Close() => service.Dispose();
}
