namespace Mochuan.Rules;

/// <summary>What is staked on one player in one stage.</summary>
public sealed class SupportSide
{
    public long Money { get; set; }

    public int People { get; set; }

    /// <summary>What a coin brings if the player wins.</summary>
    public double Multiple { get; set; }

    /// <summary>How often the user may still stake.</summary>
    public long RemainingNum { get; set; }

    public IReadOnlyList<GuessSupporter> Supporters { get; set; } = [];
}
