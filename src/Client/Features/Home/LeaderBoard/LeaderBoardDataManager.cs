using System.Text.Json;

namespace Mochuan.Client.Features.Home;

/// <summary>Fetches the most popular players of the month.</summary>
public sealed class LeaderBoardDataManager : SessionSingleton<LeaderBoardDataManager>
{
    /// <summary>The best first; empty until they were fetched.</summary>
    public IReadOnlyList<LeaderBoardItemInfo> leaderBoardItemList { get; private set; } = [];

    /// <summary>Without an answer the previous list stays.</summary>
    public async Task<IReadOnlyList<LeaderBoardItemInfo>> GetLeaderBoardDataReq()
    {
        var text = await HttpRequest.AskOld(this, HttpRequest.RequestType.Get, GameUrlConfigManager.Inst.HttpWebMainUrl + "/rank/monthsortapp");
        if (JsonFields.ReadJsonList(text) is { } players)
            leaderBoardItemList = [.. players.Select(Read)];
        return leaderBoardItemList;
    }

    static LeaderBoardItemInfo Read(JsonElement player) => new(
        player.GetJsonLong("uid"),
        UserInfoHelp.GetReadableName(player.GetJsonString("nickname"), player.GetJsonString("englishname")),
        player.GetJsonInt("grade"),
        player.GetJsonString("avatar_url"),
        player.GetJsonInt("occupation"),
        player.GetJsonLong("popularity"));
}
