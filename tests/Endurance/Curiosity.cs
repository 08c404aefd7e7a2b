namespace Mochuan.Tests.Endurance;

/// <summary>Draws the next target: rather one that was seldom used, or that has led to such ones.</summary>
/// <remarks>Plain chance would stay near the home page.</remarks>
sealed class Curiosity(Random chance)
{
    /// <summary>How much of a target's appeal is left one click before it.</summary>
    const double Fading = 0.75;

    readonly Dictionary<string, int> uses = [];
    readonly Dictionary<string, HashSet<string>> revealed = [];
    readonly Dictionary<string, double> appealBehind = [];

    public Target Draw(List<Target> targets)
    {
        var kinds = targets.GroupBy(target => target.Name).Select(kind => (Rows: kind.ToList(), Weight: Math.Pow(Appeal(kind.Key), 2))).ToList();
        var lot = chance.NextDouble() * kinds.Sum(kind => kind.Weight);
        var rows = kinds.FirstOrDefault(kind => (lot -= kind.Weight) <= 0, kinds[^1]).Rows;
        return rows[chance.Next(rows.Count)];
    }

    public void NoteUse(Target target) => uses[target.Name] = uses.GetValueOrDefault(target.Name) + 1;

    public void NoteOutcome(Target used, List<Target> before, List<Target> after) =>
        revealed[used.Name] = [.. after.Select(target => target.Name).Except(before.Select(target => target.Name))];

    /// <summary>Passes the appeal of every target on to those that have revealed it, one click further at each call.</summary>
    public void Reflect()
    {
        foreach (var (name, others) in revealed)
            appealBehind[name] = Fading * others.Select(Appeal).DefaultIfEmpty().Max();
    }

    double Appeal(string name) => Math.Max(1.0 / (1 + 2 * uses.GetValueOrDefault(name)), appealBehind.GetValueOrDefault(name));
}
