using proto.game;

namespace Mochuan.Practice.Game;

/// <summary>Plays whole games between the house's players, away from any room. They are shown later, at a pace that can be followed.</summary>
public sealed class HouseMatch(EnginePool engines, Random chance)
{
    /// <summary>In boards full of moves. Players who take and retake for ever are sent home.</summary>
    const int MostMoves = 2;

    /// <summary>Both play equally well: nobody is to know who wins. Null when the engine fails, or the game has no end.</summary>
    public async Task<Match?> Play(GameRule rule, Skill skill)
    {
        var match = new Match(rule);
        var knives = match.IsFlyCutter ? new Knives(rule, Knives.Draw(field: null, chance)) : null;
        var player = new BestPlayer(engines, chance, skill, Urgency.Background);
        while (match.Moves.Count < MostMoves * match.Size * match.Size)
        {
            var (side, mayEnd) = (match.ToMove, knives is null or { AreUsedUp: true });
            var choice = await player.Choose(match);
            if (choice.Resigns && mayEnd)
            {
                match.End(Outcome.Special(ChessUtil.GetOpponentStone(side), SpecialResult.SR_MID_GAME, ENGameEndReason.EER_OPP_RESIGN));
                return match;
            }
            var isPass = !choice.IsStone || !match.Play(side, choice.X, choice.Y);
            if (isPass)
                match.Pass(side);
            if (knives?.Moved(side, isPass) == true)
                match.Pass(match.ToMove);
            if (mayEnd && match.EndsWithTwoPasses)
                return await Count(match);
        }
        return null;
    }

    async Task<Match?> Count(Match match)
    {
        var judgement = await new Judge(engines).Of(match.Position(), match.Size, isOver: true, Urgency.Background);
        if (judgement.IsGuess)
            return null;
        match.End(match.Count(judgement, ENGameEndReason.EER_SKIP_FORCE_CALCULATE));
        return match;
    }
}
