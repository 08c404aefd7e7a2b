using static Mochuan.Rules.Model.BoardOpTypes;

namespace Mochuan.Rules.Model;

/// <summary>What a room's board is being used for at the moment.</summary>
public sealed partial record BoardOpStatus
{
    /// <summary>The board is the user's to work on, rather than a mirror of a running game.</summary>
    public bool active { get; set; }
    public BoardOpTypes opType { get; set; }
    public bool isExplicitTrying { get; set; }

    /// <summary>The round at which the moves tried begin: they are numbered from there.</summary>
    public int startRound { get; set; } = 1;

    /// <summary>The colour that the next stone has whoever is to move; none where the record decides.</summary>
    public StoneColor currStone { get; set; }

    /// <summary>A line of the AI is shown, from <see cref="tryStartRound"/> on.</summary>
    public bool isTryOrlen { get; set; }

    public bool isNaving => opType == BOT_NAV;
    public bool isTrying => opType == BOT_TRY;
    public bool isExplaining => !isNaving;

    public bool explainNeedSwapStone => opType is not (BOT_ALL_WHITE or BOT_ALL_BLACK);
}
