namespace Mochuan.Client.Features.Home;

/// <summary>Fetches the most popular players of the month.</summary>
public sealed class LeaderBoardDataManager : SessionSingleton<LeaderBoardDataManager>
{
    /// <summary>The best first; empty until they were fetched.</summary>
    public IReadOnlyList<LeaderBoardItemInfo> leaderBoardItemList { get; private set; } = [];

    public static Question<string> GetLeaderBoardDataReq(Component owner) =>
        HttpRequest.Ask(owner, HttpRequest.RequestType.Get, GameUrlConfigManager.Inst.HttpWebMainUrl + "/rank/monthsortapp");

    public void Take(string reply) => leaderBoardItemList = [.. JsonFields.ReadJsonList(reply)?.Select(Read) ?? []];

    static LeaderBoardItemInfo Read(JsonElement player) => new(
        player.GetJsonLong("uid"),
        UserInfoHelp.GetReadableName(player.GetJsonString("nickname"), player.GetJsonString("englishname")),
        player.GetJsonInt("grade"),
        player.GetJsonString("avatar_url"),
        player.GetJsonInt("occupation"),
        player.GetJsonLong("popularity"));
}
