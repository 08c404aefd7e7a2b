namespace Mochuan.Practice.Game;

/// <summary>A recorded game at the point to which it has been played again.</summary>
public sealed record ShownGame(int Board, PlayedGame Game, DateTimeOffset Begins, int Moves, string Position, StoneColor ToMove, double BlackChances)
{
    public bool IsOver => Moves == Game.MoveCount;
}
