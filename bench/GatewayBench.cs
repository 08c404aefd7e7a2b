using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Columns;
using BenchmarkDotNet.Configs;
using Mochuan.Tests.Net;

namespace Mochuan.Bench;

/// <summary>How many requests a second go through the gateway and come back as a push and a reply, and what memory they leave behind.</summary>
/// <remarks>Client and gateway share one thread here, so that time and memory are those of both ends.</remarks>
[MemoryDiagnoser, Config(typeof(PerSecond))]
public class GatewayBench
{
    const int Requests = 10_000;

    ServiceOnThisMachine service = null!;
    long memoryAtStart, asked, replies, pushes;

    [GlobalSetup]
    public void Connect()
    {
        service = new ServiceOnThisMachine();
        EchoServer.AddTo(service.Gateway);
        service.Connect(7);
        EchoServer.Listen(_ => pushes++);
        RequestPushAndReply();
        memoryAtStart = GC.GetTotalMemory(forceFullCollection: true);
    }

    [Benchmark(OperationsPerInvoke = Requests)]
    public void RequestPushAndReply()
    {
        for (var i = 0; i < Requests; i++)
            EchoServer.Ask(asked++, number => replies += number == replies ? 1 : throw new InvalidOperationException($"Reply {number} out of turn"));
        service.Until(() => replies == asked && pushes == asked);
    }

    [GlobalCleanup]
    public void Report()
    {
        var left = GC.GetTotalMemory(forceFullCollection: true) - memoryAtStart;
        Console.WriteLine($"// {asked - Requests:N0} requests and as many pushes left {left / 1024:N0} KB behind");
        service.Dispose();
    }

    sealed class PerSecond : ManualConfig
    {
        public PerSecond() => AddColumn(StatisticColumn.OperationsPerSecond);
    }
}
