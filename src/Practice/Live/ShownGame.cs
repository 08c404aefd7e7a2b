namespace Mochuan.Practice.Live;

/// <summary>A recorded game that is played again on one of the house's boards.</summary>
public sealed record ShownGame(int Board, PlayedGame Game, DateTimeOffset Begins);
