using pos_judge_svr;
using proto.ai_coach_svr;

namespace Mochuan.Client.Features.Play;

/// <summary>Reads the moves that the coach names, such as "D4". It skips no letter and counts rows from the top.</summary>
public static class CoachMoves
{
    /// <summary>The move and the line after it, up to a pass, in the form of the analysis server's answers.</summary>
    public static OrlenResult ToResult(AiCoachKatagoMoveInfo best, StoneColor side)
    {
        var info = new OrlenReplayMoveInfo { winrate = best.win_rate / 10000f, scoreLead = best.score_lead / 100f, visits = best.visits };
        var line = best.pv.FirstOrDefault() == best.move ? best.pv : best.pv.Prepend(best.move);
        foreach (var name in line.TakeWhile(name => !"pass".Equals(name, StringComparison.OrdinalIgnoreCase)))
        {
            if (name is not [var letter, .. var digits] || !char.IsAsciiLetter(letter) || !int.TryParse(digits, out var row) || row < 1)
                continue;
            info.pv.Add(new() { x = char.ToUpperInvariant(letter) - 'A', y = row - 1, color = (int)side });
            side = ChessUtil.GetOpponentStone(side);
        }
        return new() { moveInfos = { info } };
    }
}
