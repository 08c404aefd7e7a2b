namespace Mochuan.Practice.Engine;

/// <summary>What the engine has said about the latest positions. May be called from any thread.</summary>
public sealed class PositionCache<T>(int capacity) where T : class
{
    readonly OrderedDictionary<string, T> answers = [];

    /// <summary>Asks only about a position that is not known. A failure (null) is not remembered.</summary>
    public async Task<T?> Get(string position, Func<Task<T?>> ask)
    {
        lock (answers)
            if (answers.TryGetValue(position, out var known))
                return known;
        if (await ask().ConfigureAwait(false) is not { } answer)
            return null;
        lock (answers)
        {
            answers[position] = answer;
            if (answers.Count > capacity)
                answers.RemoveAt(0);
        }
        return answer;
    }
}
