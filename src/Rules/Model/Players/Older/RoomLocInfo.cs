namespace Mochuan.Rules.Model;

/// <summary>A room that a player is in.</summary>
public readonly record struct RoomLocInfo(int roomNo, RoomPlayerRole role);
