namespace Mochuan.Practice.Live;

/// <summary>A place in the programme of one of the house's boards.</summary>
/// <param name="Game">Names the players and the kind of game. Its moves are shown where no new game is at hand.</param>
public sealed record ShownGame(int Board, PlayedGame Game, DateTimeOffset Begins);
