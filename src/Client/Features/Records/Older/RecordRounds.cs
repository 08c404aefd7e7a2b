namespace Mochuan.Client.Features.Records;

/// <summary>Small sums about the moves of a record.</summary>
public static class RecordRounds
{
    public static StoneColor GetTurnColor(int color) => color is 1 or 2 ? (StoneColor)color : StoneColor.SC_NONE;

    /// <summary>In spite of its name the nearest whole number, halves to the even one.</summary>
    public static int CeilToInt(float value) => float.IsInfinity(value) ? int.MinValue : (int)MathF.Round(value);

    /// <summary>Who made the move of this number; before the first, who makes that.</summary>
    public static StoneColor previousRoundStoneColor(SetPieceBranch moves, int round) => moves.GetCurrStone(Math.Max(round - 1, 0));
}
