namespace Mochuan.Practice.Live;

/// <summary>A game between house players that is shown for the first time.</summary>
/// <param name="Pace">The seconds between two moves.</param>
/// <param name="WasSeenToEnd">It is on again, since somebody has set the clock back.</param>
public sealed record NewGame(PlayedGame Game, double Pace = ReplayBroadcast.SecondsPerMove, bool WasSeenToEnd = false);
