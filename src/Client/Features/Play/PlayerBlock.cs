namespace Mochuan.Client.Features.Play;

/// <summary>What a screen of a game says about one player.</summary>
/// <param name="Avatar">Address of the picture.</param>
/// <param name="Badge">Address of the badge beside the name; empty for none.</param>
/// <param name="Country">Dialling code, which also names the flag.</param>
public sealed record PlayerBlock(string Name, string Grade, string Avatar, string Badge, int Country, int MemberType, long MemberExpireTime);
