namespace Mochuan.Rules.Model;

/// <summary>Games won, lost and left.</summary>
public readonly record struct PerfromanceRecord(int win, int lose, int escape)
{
    public int games => win + lose + escape;
}
