using System.Diagnostics;
using BenchmarkDotNet.Attributes;
using Mochuan.Practice.Analysis;
using Mochuan.Practice.Engine;
using Mochuan.Tests.Practice;
using proto.game;

namespace Mochuan.Bench;

/// <summary>The engine's analyses on 19 lines, each on a service that has seen none of the positions.</summary>
/// <remarks>A position should take under 0.3 s and a curve of 200 moves under 10 s, while no reply of a running game takes over 100 ms.</remarks>
[InvocationCount(1), WarmupCount(1)]
public class AnalysisBench
{
    const int Moves = 200;

    PracticeService service = null!;
    PracticePlayer player = null!;
    GameLine game = null!;
    TimeSpan slowestReply;

    [IterationSetup]
    public void StartService()
    {
        service = new PracticeService();
        service.Context.Analyst.Visits = Analyst.UsualVisits;
        (player, _) = service.BeginGame();
        var stored = service.Context.PlayedGames.Latest(int.MaxValue).Last(played => played.MoveCount >= Moves);
        // With its own komi the service knows the game's curve already.
        game = GameLine.Of(stored.Replay(Moves)) with { Komi = 6.5 };
    }

    [Benchmark]
    public void CandidatesInTheMiddleGame() => Assert.NotNull(PlayOnDuring(() => service.Context.Analyst.Judge(game.After(Moves / 2))));

    [Benchmark]
    public void CurveOf200Moves() => Assert.NotNull(PlayOnDuring(() => service.Context.Analyst.CurveOf(game)));

    [IterationCleanup]
    public void StopService() => service.Dispose();

    [GlobalCleanup]
    public void Report() => Console.WriteLine($"// The slowest reply of the running game took {slowestReply.TotalMilliseconds:N0} ms");

    T PlayOnDuring<T>(Func<Task<T>> begin)
    {
        var watch = Stopwatch.StartNew();
        Task<T> analysis;
        using (service.Server.World.Enter())
            analysis = begin();
        do
        {
            player.Ask<FetchGameCountdownRequest, FetchGameCountdownResponse>(GoGameMessageID.GC_FETCH_GAME_COUNTDOWN_REQUEST, null);
            slowestReply = watch.Elapsed > slowestReply ? watch.Elapsed : slowestReply;
            watch.Restart();
        }
        while (!analysis.IsCompleted);
        return analysis.Result;
    }
}
