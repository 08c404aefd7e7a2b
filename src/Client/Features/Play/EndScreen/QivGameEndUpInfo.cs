namespace Mochuan.Client.Features.Play;

/// <summary>A new grade to be celebrated.</summary>
/// <param name="Level">The number within its band.</param>
/// <param name="IsDan">A dan grade, no kyu.</param>
public sealed record QivGameEndUpInfo(string Name, string HeadIconUrl, int Level, bool IsDan)
{
    /// <summary>A fly-cutter grade has a title in place of a number.</summary>
    public string? FlyTitle { get; init; }

    /// <summary>The title's picture; empty where it has none.</summary>
    public string FlyImage { get; init; } = "";

    public Action? Confirmed { get; init; }
}
