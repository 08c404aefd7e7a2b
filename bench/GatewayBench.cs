using BenchmarkDotNet.Attributes;
using Mochuan.Client.Net;
using Mochuan.Practice.Gateway;
using Mochuan.Tests.Net;
using QGW;

namespace Mochuan.Bench;

/// <summary>How long a request takes through the gateway and back, and what memory it leaves behind.</summary>
[MemoryDiagnoser]
public class GatewayBench
{
    const int Requests = 10_000;

    ServiceOnThisMachine service = null!;
    long memoryAtStart;
    int runs, answers;

    [GlobalSetup]
    public void Connect()
    {
        service = new ServiceOnThisMachine();
        service.Gateway.Add(new Echo());
        service.SignIn(7);
        service.Until(() => ChannelMgr.Inst.Status == ChannelStatus.Connected);
        Run();
        memoryAtStart = GC.GetTotalMemory(forceFullCollection: true);
        runs = 0;
    }

    [Benchmark(OperationsPerInvoke = Requests)]
    public void Run()
    {
        answers = 0;
        for (var number = 0; number < Requests; number++)
            ChannelMgr.Inst.SendQGWChannelMsgCallback<HeartBeatRequest, HeartBeatRequest>(
                1, new() { client_time = number }, Echo.Type, (_, _) => answers++);
        service.Until(() => answers == Requests);
        runs++;
    }

    [GlobalCleanup]
    public void Report()
    {
        var left = GC.GetTotalMemory(forceFullCollection: true) - memoryAtStart;
        Console.WriteLine($"// {runs * Requests:N0} requests left {left / 1024:N0} KB behind");
        service.Dispose();
    }

    sealed class Echo : IFeatureServer
    {
        public const int Type = 99;

        public int ServerType => Type;

        public void Receive(Session from, int messageId, ReadOnlyMemory<byte> body) =>
            from.Send(Type, messageId, NetMessage.DecodeProto<HeartBeatRequest>(body.Span)!);
    }
}
