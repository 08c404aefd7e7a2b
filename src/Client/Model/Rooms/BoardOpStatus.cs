using static Mochuan.Client.Model.BoardOpTypes;

namespace Mochuan.Client.Model;

/// <summary>What a room's board is being used for at the moment.</summary>
public sealed record BoardOpStatus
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
    public int tryStartRound { get; set; }

    public bool isNaving => opType == BOT_NAV;
    public bool isTrying => opType == BOT_TRY;
    public bool isExplaining => !isNaving;

    /// <summary>A tap puts a stone.</summary>
    public bool isExplainPuting => opType is >= BOT_EXPLAIN_PUT_FIRST and <= BOT_EXPLAIN_PUT_LAST;

    /// <summary>A tap puts a mark.</summary>
    public bool isExplainRping => opType is >= BOT_EXPLAIN_RP_FIRST and <= BOT_EXPLAIN_RP_LAST;

    public bool explainNeedSwapStone => opType is not (BOT_ALL_WHITE or BOT_ALL_BLACK);
    public bool needSyncData => active && isNaving;

    public ReferencePointType getExplainRefPoint => opType switch
    {
        BOT_RP_ALPHABET => ReferencePointType.RPT_ALPHABET,
        BOT_RP_NUMBER => ReferencePointType.RPT_NUMBER,
        BOT_RP_TRIANGLE => ReferencePointType.RPT_TRIANGLE,
        BOT_RP_CIRCLE => ReferencePointType.RPT_CIRCLE,
        _ => ReferencePointType.RPT_NONE,
    };

    /// <summary>Chooses a mode together with the colour that it begins with.</summary>
    public void setExplainType(BoardOpTypes mode) => (opType, currStone) = (mode, mode switch
    {
        BOT_WHITE_FIRST or BOT_ALL_WHITE => StoneColor.SC_WHITE,
        BOT_BLACK_FIRST or BOT_ALL_BLACK => StoneColor.SC_BLACK,
        _ => StoneColor.SC_NONE,
    });
}
