namespace Mochuan.Client.Features.Home;

/// <summary>One player of the popularity leaderboard.</summary>
public sealed record LeaderBoardItemInfo(long uid, string nickname, int grade, string avatar_url, int occupation, long popularity);
