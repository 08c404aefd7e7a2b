namespace Mochuan.Tests.Runtime;

public sealed class AwaitedTests
{
    [Fact]
    public void The_waiting_code_goes_on_inside_the_call_that_gives_the_first_answer()
    {
        using var client = new TestWorld();
        var (answer, heard) = (new Awaited<int>(), new List<int>());
        _ = Listen();
        Assert.Empty(heard);

        answer.Complete(0);
        Assert.Equal([0], heard);

        answer.Complete(-10001);
        _ = Listen();
        Assert.Equal([0, 0], heard);

        async Task Listen() => heard.Add(await answer);
    }

    [Fact]
    public void Work_on_another_thread_comes_back_to_the_world_that_awaited_it()
    {
        using var client = new TestWorld();
        Assert.Equal((false, client.World), client.Wait(Work()));

        static async Task<(bool, World)> Work() => (await Task.Run(() => World.HasCurrent), World.Current);
    }
}
