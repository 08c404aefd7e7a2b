using BenchmarkDotNet.Attributes;
using Mochuan.Practice.Game;
using Mochuan.Tests.Practice;
using proto.game;

namespace Mochuan.Bench;

/// <summary>What an accepted move costs the service, from the request to the committed transaction, and how much of that is the storing of the game.</summary>
[InvocationCount(Moves)]
public class MoveBench
{
    const int Moves = 180, Lines = 19;

    PracticeService service = null!;
    GameRoom room = null!;
    int moves;

    [Params(false, true)]
    public bool IsStored { get; set; }

    [GlobalSetup]
    public void Open() => service = new PracticeService();

    /// <summary>Only the game server stores the games of its rooms.</summary>
    [IterationSetup]
    public void BeginGame()
    {
        using var scope = service.Server.World.Enter();
        var practice = service.Context;
        var seats = practice.Accounts.All.Take(2).Select(account => new Seat(account)).ToArray();
        var match = new Match(new GameRule { boardsize = Lines, jushi_time = 3600, black_uid = seats[0].Uid, white_uid = seats[1].Uid });
        var field = new FieldCfg();
        room = IsStored ? practice.Games.Open(match, field, seats[0], seats[1]) : new GameRoom(practice, new RoomKey { create_time = 1 }, match, field, seats[0], seats[1]);
        foreach (var seat in seats)
            room.Receive(seat, GoGameMessageID.GC_READY_REQUEST, []);
        moves = 0;
    }

    [Benchmark]
    public void Move()
    {
        using var scope = service.Server.World.Enter();
        // Every other line stays empty, so that nothing is captured.
        var move = NetMessage.EncodeProto(new SetPieceRequest { x = moves % Lines, y = moves / Lines * 2, check_syn = new() { syn_seq_id = moves } });
        service.Context.Database.Transact(() => room.Receive(room.SeatOf(room.Match.ToMove), GoGameMessageID.GC_SET_PIECE_REQUEST, move));
        Assert.Equal(++moves, room.Match.Moves.Count);
    }

    [GlobalCleanup]
    public void Close() => service.Dispose();
}
