using Mochuan.Practice.Engine;
using Mochuan.Practice.Game;

namespace Mochuan.Matches;

sealed class GnuGoPlayer(GnuGo engine, int level, Random chance) : IGoPlayer
{
    public Task<Choice> Choose(Match match, CancellationToken cancel = default) => engine.Choose(GameLine.Of(match), level, chance.Next());
}
