namespace Mochuan.Rules.Model;

/// <summary>One step of a game that is played through again after a reconnection.</summary>
public sealed record SetPieceAction(StoneAction actiontype, StoneColor side, int x = 0, int y = 0);
