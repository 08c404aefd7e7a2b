namespace Mochuan.Matches;

/// <summary>As many games and problems are worked on at once as there are cores, whatever match they belong to. So no core waits for a match's last game.</summary>
static class Cores
{
    static readonly SemaphoreSlim Free = new(Environment.ProcessorCount);

    public static Task ForEach<T>(IEnumerable<T> all, Func<T, Task> work) => Task.WhenAll(all.Select(async each =>
    {
        await Free.WaitAsync();
        try
        {
            await Task.Run(() => work(each));
        }
        finally
        {
            Free.Release();
        }
    }).ToList());
}
