using Mochuan.Client.Features.Ai;

namespace Mochuan.Client.Features.Live;

/// <summary>What the AI proposes in a position of a watched game, and what it thinks of the move that was played there.</summary>
/// <param name="Title">Names the played move.</param>
/// <param name="Grade">A <see cref="MoveGrade"/>; null where the move has none.</param>
/// <param name="Marks">The two moves on the board. The proposal's carries its line, the played move's that move.</param>
public sealed record MoveVerdict(string Title, string Proposed, string Played, int? Grade, IReadOnlyList<BoardCell> Marks)
{
    public static MoveVerdict Of(int move, SetPiece? played, EachRoundBlackWinRate rates, bool withLead)
    {
        var title = CandidateText.Judged(move, played);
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
        int? grade = gain <= MoveGrade.Surprise ? rates.GetOrlenRate(Math.Round(Math.Abs(gain.Value), 1)) : null;
        if (before?.orlen_recommends is not [{ type: SetPieceType.SPT_NORMAL } best, ..] line)
            return new(title, proposedText, playedText, grade, []);
        var proposal = CandidateMarks.Mark(best, (int)best.side, line, "R");
        if (played is null)
            return new(title, proposedText, playedText, grade, [proposal]);
        if (before.Proposes(played))
            return new(title, proposedText, Line(before, side, playedFormat), MoveGrade.Best, [CandidateMarks.Mark(best, MoveGrade.Best, line, "R")]);
        var style = grade ?? (gain is null ? MoveGrade.Ungraded : MoveGrade.Excellent);
        return new(title, proposedText, playedText, grade, [proposal, CandidateMarks.Mark(played, style, played, "S")]);
    }

    static string Line(BlackWinRate rate, StoneColor side, string format) =>
        StrUtil.GetStr(format, CandidateText.GetColorDesc(side), rate.WinPercent(side), CandidateText.GetActualCombatKomiStr(rate.Lead(side) ?? 0));
}
