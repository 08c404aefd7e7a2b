using System.Text.Json;

namespace Mochuan.Online;

/// <summary>Names and grade of a new account, and membership renewals.</summary>
public sealed partial class UserInfoData
{
    const int NoAnswer = -1;

    /// <summary>Registers names and grade of a new account. 0 is success, -1 no answer, the rest are the service's codes.</summary>
    public async Task<int> RegisterUserinfo(string nickName, string globalName, int dan) =>
        Result(await Post("ModifyNameLevel", new()
        {
            ["uid"] = Self.uid,
            ["new_nickname"] = nickName,
            ["new_globalname"] = globalName,
            ["token"] = CorvinCommon.Inst.Sign,
            ["new_grade"] = dan,
        }));

    /// <summary>Whether a nickname or, without one, a global name is free: 0 when it is.</summary>
    public async Task<int> CheckUsername(string nickName, string globalName = "") =>
        Result(await Post("CheckNameValid", new()
        {
            ["uid"] = Self.uid,
            ["token"] = CorvinCommon.Inst.Sign,
            [nickName.Length > 0 ? "nickname" : "globalName"] = nickName.Length > 0 ? nickName : globalName,
        }));

    /// <summary>A suggestion in "nickname", with the service's "result"; no fields when there is no answer.</summary>
    public Task<JsonElement> RandomName(string nickName) => Post("RandomNick", new()
    {
        ["uid"] = Self.uid,
        ["token"] = CorvinCommon.Inst.Sign,
        ["nickname"] = nickName,
    });

    /// <summary>The subscription types of the renewals that run for this kind of membership; null when they could not be had.</summary>
    public async Task<IReadOnlyList<int>?> GetSubscribeConfigAsyncHttp(VipType kind) =>
        (await AskSubscriptions(this).Quietly()).Reply is not { } reply ? null :
        [
            .. JsonFields.ReadJson(reply).GetJsonList("subscribe_info")
                .Where(renewal => renewal.GetJsonInt("status") == 1 && renewal.GetJsonInt("member_type") == (int)kind)
                .Select(renewal => renewal.GetJsonInt("subscribe_type")),
        ];

    /// <summary>The service's list of all renewals of the user.</summary>
    public Question<string> AskSubscriptions(Component owner)
    {
        var uid = Self.uid.ToString(CultureInfo.InvariantCulture);
        var time = UtilityTools.GetUtcTimeStamp().ToString(CultureInfo.InvariantCulture);
        var url = GameUrlConfigManager.Inst.HttpWebMainUrl + "/shop/HttpSubscribeInfo";
        return HttpRequest.Ask(owner, HttpRequest.RequestType.Get, url, new Dictionary<string, object?>
        {
            ["uid"] = uid,
            ["time_s"] = time,
            ["key"] = ServiceSettings.Inst.Signature(uid, time),
            ["is_activity_version"] = 1,
        });
    }

    static async Task<JsonElement> Post(string page, Dictionary<string, object?> fields) =>
        JsonFields.ReadJson(await HttpRequest.Request(HttpRequest.RequestType.Post, $"{GameUrlConfigManager.Inst.CGI_RootUrl}/cgi/{page}", fields));

    static int Result(JsonElement reply) => reply.GetJsonResult() ?? NoAnswer;
}
