namespace Mochuan.Rules;

/// <summary>What is staked in one stage of a game.</summary>
public sealed class RangeInfo
{
    public SupportSide White { get; } = new();

    public SupportSide Black { get; } = new();

    /// <summary>The server has told how often the user may still stake.</summary>
    public bool IsKnown { get; set; }

    /// <summary>The server takes no more stakes.</summary>
    public bool IsClosed { get; set; }

    /// <summary>The side that the user backs, if any.</summary>
    public StoneColor Backed { get; set; }

    public long TotalMoney => White.Money + Black.Money;

    public SupportSide this[StoneColor side] => side == StoneColor.SC_WHITE ? White : Black;
}
