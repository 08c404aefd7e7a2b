namespace Mochuan.Practice.Analysis;

/// <summary>What a user can buy for a record. The numbers are stored.</summary>
public enum ReviewKind
{
    /// <summary>The curve, and the right to ask for recommendations.</summary>
    Review = 1,

    /// <summary>Candidates and a grade for every move.</summary>
    Report = 2,

    /// <summary>The same for one of the games that the service offers.</summary>
    Detailed = 3,
}
