namespace Mochuan.Online;

/// <summary>A user's place on one leaderboard.</summary>
public sealed record UserRankInfoData(string rankName, int rank);
