namespace Mochuan.Client.App;

/// <summary>The friend who is invited inside the client.</summary>
public sealed record Invitee(long Uid, string Name, int Country);
