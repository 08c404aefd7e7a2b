using System.Xml.Linq;

namespace Mochuan.Online.Web;

/// <summary>Fetches the remote configuration and keeps the last good copy for the next start.</summary>
public sealed class DownloadConfigService : SingletonMono<DownloadConfigService>
{
    const double FirstFetch = 10;
    const double FetchInterval = 3600;

    static string CachePath => FileManager.GetDownLoadConfigFilePath("CommonInfo.xml");

    /// <summary>Asks for a newer copy, once somebody is signed in.</summary>
    public async Task FetchCommonInfoConfig()
    {
        var user = UserInfoData.Inst.Self;
        if (user.uid == 0 || CorvinCommon.Inst.QGWTokenIsNull)
            return;
        var text = await HttpRequest.Request(HttpRequest.RequestType.Post, ServiceSettings.Inst.Host(WebHost.Configuration) + "/gray/FetchQivwqCfg",
            new Dictionary<string, object?>
            {
                ["uin"] = user.uid,
                ["client_type"] = CorvinCommon.GetClientType,
                ["version"] = UtilityTools.CurVersion,
                ["session"] = Convert.ToBase64String(CorvinCommon.Inst.PCLoginCiphertext),
                ["common_info_md5"] = FileManager.TryRead(CachePath) is { } cached ? FileMD5Helper.GenerateStringMD5(cached, isUpper: false) : "",
            });
        await TakeReply(text);
    }

    protected override void OnCreated() => LoadCommonInfoConfig();

    protected override void OnStarted() => Repeat(FirstFetch, FetchInterval, () => FetchCommonInfoConfig().Forget());

    static void LoadCommonInfoConfig()
    {
        if (FileManager.TryRead(CachePath) is { } cached && RemoteConfig.Parse(new MemoryStream(cached)) is { } root)
            Apply(root);
    }

    /// <summary>An invalid download never replaces the good copy.</summary>
    static async Task TakeReply(string text)
    {
        var reply = JsonFields.ReadJson(text);
        if (reply.GetJsonInt("op_code") is not 0 and var code)
            Log.Error($"The configuration was not handed out: {code}");
        if (reply.GetJsonBase64("common_info") is not { Length: > 0 } content || RemoteConfig.Parse(new MemoryStream(content)) is not { } root)
            return;
        Apply(root);
        await AtomicFile.TryWrite(CachePath, content);
    }

    static void Apply(XElement root)
    {
        RemoteConfig.Inst.Take(root);
        GameConfigMgr.Inst.ReadPlayTypes();
        Msgs.Inst.Fire(eEventType.Game_Config_Update_Finshed);
    }
}
