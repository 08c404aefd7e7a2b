namespace Mochuan.Client.Features.Live;

/// <summary>What the AI proposes in a position of a watched game, and what it thinks of the move that was played there.</summary>
/// <param name="Move">How many moves are on the board.</param>
/// <param name="Grade">A <see cref="MoveGrade"/>; null where the move has none.</param>
/// <param name="Marks">The two moves on the board. The proposal's carries its line, the played move's nothing.</param>
public sealed record MoveVerdict(int Move, string Proposed, string Played, int? Grade, IReadOnlyList<BoardCell> Marks)
{
    /// <summary>A move that gains more percent than this has surprised the AI, which then gives no grade.</summary>
    const double Surprise = 2;

    const int Ungraded = 8;

    public static MoveVerdict Of(int move, SetPiece? played, EachRoundBlackWinRate rates, bool withLead)
    {
        var (before, after) = (rates.GetBlackWinRateByRound(move), rates.GetBlackWinRateByRound(move + 1));
        var side = before?.ThisRoundColor ?? StoneColor.SC_NONE;
        var proposedText = before is null || move == 0
            ? StrUtil.GetStr("澄弈（R）: 计算中")
            : Line(before, side, withLead ? "澄弈（R）: {0} {1}%（{2}）" : "澄弈（R）：{0} {1}%");
        var playedFormat = withLead ? "实战（S）: {0} {1}%（{2}）" : "实战（S）：{0} {1}%";
        var playedText = before is not null && after is not null
            ? Line(after, side, playedFormat)
            : StrUtil.GetStr(played is null ? "实战（S）: —" : "实战（S）: 计算中");

        var gain = move > 0 ? after?.WinPercent(side) - before?.WinPercent(side) : null;
        int? grade = gain <= Surprise ? rates.GradeOfLoss(Math.Round(Math.Abs(gain.Value), 1)) : null;
        if (before?.orlen_recommends is not [{ type: SetPieceType.SPT_NORMAL } best, ..] line)
            return new(move, proposedText, playedText, grade, []);
        if (played is null)
            return new(move, proposedText, playedText, grade, [Mark(best, (int)best.side, "R", line)]);
        if ((played.x, played.y) == (best.x, best.y))
            return new(move, proposedText, Line(before, side, playedFormat), MoveGrade.Best, [Mark(best, MoveGrade.Best, "R", line)]);
        var style = grade ?? (gain is null ? Ungraded : MoveGrade.Excellent);
        return new(move, proposedText, playedText, grade, [Mark(best, (int)best.side, "R", line), Mark(played, style, "S", null)]);
    }

    static string Line(BlackWinRate rate, StoneColor side, string format) =>
        StrUtil.GetStr(format, StrUtil.GetStr(side == StoneColor.SC_WHITE ? "白" : "黑"), rate.WinPercent(side), LeadText(rate.Lead(side) ?? 0));

    /// <summary>The AI names no lead beyond the curve's edge: that one stands for any greater one.</summary>
    static string LeadText(double lead) => lead switch
    {
        OrlenCurves.MostLead => StrUtil.GetStr("+{0}目↑", lead),
        -OrlenCurves.MostLead => StrUtil.GetStr("{0}目↓", lead),
        > 0 => StrUtil.GetStr("+{0}目", lead),
        // Adding 0 turns the negative zero into the plain one.
        _ => StrUtil.GetStr("{0}目", lead + 0),
    };

    /// <summary>On the board's float layer x is the row.</summary>
    static BoardCell Mark(SetPiece move, int style, string letter, object? data) => new()
    {
        x = move.y,
        y = move.x,
        stone = move.side,
        referencePointType = ReferencePointType.RPT_ALPHABET,
        referenceValue = $"{style}",
        labelOnTheStone = letter,
        data = data,
    };
}
