namespace Mochuan.Practice.Web;

/// <summary>What a client asks before and beside the login: addresses, version, configuration, and its reports.</summary>
static class StartPages
{
    public static void AddTo(PracticeContext practice)
    {
        var (web, configuration) = (practice.Web, Configuration(practice.World.Folders));
        web.Add("/cgi/FetchQivwqCfg2", _ => Addresses(practice.Address));
        web.Add("/gray/FetchQivwqCfg", call => RemoteConfiguration(call, configuration));
        web.Add("/cgi/FetchVersionUpdate", call => new JsonObject
        {
            ["result"] = 0,
            ["update_type"] = 0,
            ["in_review"] = 0,
            ["install_type"] = 0,
            ["channel_id"] = "1",
            ["target_version"] = call.Text("version"),
            ["install_url"] = "",
            ["update_content"] = "",
            ["appstore_url"] = "",
        });
        web.Add("/network/IosAppStoreDownloadArea", _ => new JsonObject { ["result"] = 0, ["is_ios_overseas"] = 0 });
        web.Add("/network/AppLoginLanguage", _ => new JsonObject { ["result"] = 0, ["is_ios_language"] = 1 });
        string[] reports =
        [
            "/ReportUserActionInfo", "/stats/ReportUserAction", "/stats/ReportLogin", "/stats/Login",
            "/stats/small/PlayChess", "/cgi/ReportLag", "/qiv_feedback/CheckPromptAppStoreReview",
        ];
        foreach (var report in reports)
            web.Add(report, _ => new JsonObject { ["result"] = 0 });
    }

    /// <summary>The remote configuration is the client's own built-in one.</summary>
    public static byte[] Configuration(Folders folders)
    {
        using var packaged = folders.OpenPackaged(RemoteConfig.BuiltIn);
        if (packaged is null)
            return [];
        var content = new MemoryStream();
        packaged.CopyTo(content);
        return content.ToArray();
    }

    static JsonObject Addresses(PracticeAddress address)
    {
        var table = new JsonArray(
            Entry(ServiceType.QGW_IP, PracticeAddress.Host, address.Gateway),
            Entry(ServiceType.OLD_TRANSIT_IP, PracticeAddress.Host, address.Transit),
            Entry(ServiceType.OLD_CHAT_IP, PracticeAddress.Host, address.Chat),
            Entry(ServiceType.HTTP_HEADER, address.Web, new Uri(address.Web).Port));
        return Packed(Encoding.UTF8.GetBytes(table.ToJsonString()));

        static JsonNode Entry(ServiceType service, string host, int port) =>
            new JsonObject { ["ServerType"] = (int)service, ["IP"] = host, ["Port"] = port, ["Area"] = CountryCode.CC_CN };
    }

    /// <summary>A client that has this version already gets no second copy.</summary>
    static JsonObject RemoteConfiguration(WebCall call, byte[] configuration) =>
        call.Text("common_info_md5") == Md5(configuration) ? new JsonObject { ["op_code"] = 0 } : Packed(configuration);

    static JsonObject Packed(byte[] content) => new()
    {
        ["op_code"] = 0,
        ["common_info_md5"] = Md5(content),
        ["common_info"] = Convert.ToBase64String(content),
    };

    static string Md5(byte[] content) => FileMD5Helper.GenerateStringMD5(content, isUpper: false);
}
