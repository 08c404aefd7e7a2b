namespace Mochuan.Client.App;

/// <summary>A user's place on one leaderboard.</summary>
public sealed record UserRankInfoData(string rankName, int rank);
