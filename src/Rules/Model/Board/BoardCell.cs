namespace Mochuan.Rules.Model;

/// <summary>One point of a board: its stone, its mark, and what a board page draws there.</summary>
public sealed class BoardCell
{
    public StoneColor stone;

    /// <summary>The number of the move that put the stone there; 0 for set-up stones and empty points.</summary>
    public int round;
    public ReferencePointType referencePointType;

    /// <summary>The letter of the mark, or its number as a character code.</summary>
    public char referencePointValue = '0';
    public BoardCellPrisonerStatus prisonerStatus;

    // Free for board pages, which draw cells of their own over the board.
    public int x;
    public int y;
    public int flag;
    public string referenceValue = "";
    public string labelOnTheStone = "";
    public string Superscript = "";
    public object? data;

    public void Reset()
    {
        stone = StoneColor.SC_NONE;
        round = 0;
        flag = 0;
        labelOnTheStone = Superscript = "";
        prisonerStatus = BoardCellPrisonerStatus.BCPS_NONE;
        ResetReferencePoint();
    }

    public void ResetReferencePoint()
    {
        referencePointType = ReferencePointType.RPT_NONE;
        referencePointValue = '0';
    }
}
