using static Mochuan.Rules.Model.BoardOpTypes;

namespace Mochuan.Rules.Model;

/// <summary>The modes of a commentator.</summary>
public sealed partial record BoardOpStatus
{
    public int tryStartRound { get; set; }

    /// <summary>A tap puts a stone.</summary>
    public bool isExplainPuting => opType is >= BOT_EXPLAIN_PUT_FIRST and <= BOT_EXPLAIN_PUT_LAST;

    /// <summary>A tap puts a mark.</summary>
    public bool isExplainRping => opType is >= BOT_EXPLAIN_RP_FIRST and <= BOT_EXPLAIN_RP_LAST;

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
