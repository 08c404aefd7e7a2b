namespace Mochuan.Practice.Analysis;

/// <summary>What the AI's services cost, in AI points.</summary>
public static class AiPrices
{
    /// <summary>Clients show the price of a review for a pack of recommendations too, so the two must be equal.</summary>
    public const int Review = 5, Pack = Review;

    public const int Report = 20, DetailedReview = 1, PassRun = 5;

    /// <summary>Recommendations in a pack. Each game comes with one, stored or not.</summary>
    public const int PackSize = 20;
}
