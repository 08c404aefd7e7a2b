namespace Mochuan.Client.Ui.Board;

/// <summary>What sets one <see cref="ObjectBoard"/> apart from the others. The defaults are those of the problem library.</summary>
public sealed record ObjectBoardKind
{
    public static readonly ObjectBoardKind Share = new();

    public static readonly ObjectBoardKind Game = new()
    {
        Sizes = [9, 13, 19],
        HasStyles = false,
        ShowsRecordMarks = true,
        HasStoneSound = false,
        LeastStonesThatFly = 1,
    };

    public static readonly ObjectBoardKind Mini = Game with
    {
        HasCoordinates = false,
        KeepsNumbers = true,
        HasConfirmButton = false,
        LeastStonesThatFly = null,
    };

    /// <summary>Any other size is drawn too, but reported as an error.</summary>
    public int[] Sizes { get; init; } = [9, 11, 13, 19];

    public bool HasCoordinates { get; init; } = true;

    /// <summary>Whether the rock style looks different from wood.</summary>
    public bool HasStyles { get; init; } = true;

    /// <summary>Whether a redraw shows the letters and shapes of the record.</summary>
    public bool ShowsRecordMarks { get; init; }

    /// <summary>Whether a move number stays on its stone until another is written there.</summary>
    public bool KeepsNumbers { get; init; }

    public bool HasStoneSound { get; init; } = true;

    public bool HasConfirmButton { get; init; } = true;

    /// <summary>The smallest capture whose stones fly to their pile; null when the board ignores captures.</summary>
    public int? LeastStonesThatFly { get; init; } = 2;
}
