namespace Mochuan.Client.Features.Ai;

/// <summary>Which review of a record is on screen.</summary>
public enum ReviewMode
{
    None,

    /// <summary>Curves, and recommendations bought move by move.</summary>
    Normal,

    /// <summary>The report: candidates and a grade for every move.</summary>
    Upper,

    /// <summary>The detailed review of a chosen game.</summary>
    Jingjie,
}
