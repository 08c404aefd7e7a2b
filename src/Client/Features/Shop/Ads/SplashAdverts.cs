namespace Mochuan.Client.Features.Shop;

/// <summary>Decides whether the client starts with an advert. What it keeps belongs to the device, whoever signs in.</summary>
public static partial class SplashAdverts
{
    const string VersionKey = "version", SkipKey = "NotShowOnNextSplash", RecordKey = "SplashADConfigWithUser";
    const int SecondsADay = 86_400, FirstInterval = 10;

    static Preferences Preferences => World.Current.Preferences;

    /// <summary>Once a start. A version in store review is never recorded, and so never shows one.</summary>
    public static void OnStarted()
    {
        var isFirstOpening = Preferences.GetText(VersionKey) != UtilityTools.CurVersion;
        if (UtilityTools.IsGooglePlayChannel || (isFirstOpening && AppData.Inst.ThisVersionInReview))
            return;
        Preferences.SetText(VersionKey, UtilityTools.CurVersion);
        NativeUtilsWrapper.InitAdvertise(ServiceSettings.Inst.Key("advertApp"));
        if (TakeTurn(UtilityTools.GetUTCTimeStampSecond()))
            NativeUtilsWrapper.ShowUniSplashAD(ServiceSettings.Inst.Key("advertSplash"));
    }

    /// <summary>Who was stopped during a game comes back to it without an advert.</summary>
    public static void NotShowOnNextSplash() => Preferences.SetInt(SkipKey, 1);

    public static void ShowOnNextSplash() => Preferences.SetInt(SkipKey, 0);

    /// <summary>Whether one is due; if so, it is counted. As the server expects, a day has one more than its allowance.</summary>
    public static bool TakeTurn(long now)
    {
        if (Preferences.GetInt(SkipKey) == 1)
        {
            ShowOnNextSplash();
            return false;
        }
        var record = Load();
        if (record.CountPerDay < 1 || record.Shown.Count(time => now < time + SecondsADay) > record.CountPerDay)
            return false;
        Save(record with { Shown = [.. record.Shown, now] });
        return true;
    }

    public static async void UpdateSplashADConfig()
    {
        if (UtilityTools.IsGooglePlayChannel)
            return;
        var url = ServiceSettings.Inst.Host(WebHost.Main) + "/cgi/FetchAdvConfig";
        var answer = await HttpRequest.Ask(UserSession.Current, HttpRequest.RequestType.Post, url, new Dictionary<string, object?>
        {
            ["uid"] = UserInfoData.Inst.Self.uid,
            ["client_type"] = CorvinCommon.GetClientType,
            ["version"] = UtilityTools.CurVersion,
            ["token"] = Convert.ToBase64String(CorvinCommon.Inst.PCLoginCiphertext),
            ["start_time"] = AdvController.Inst.fromOpenToShowAdCostTime,
            ["cache"] = GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20,
            ["channel_id"] = $"{UtilityTools.CurChannelId}",
        }).Quietly();
        if (answer.Reply is null)
            return;
        var reply = JsonFields.ReadJson(answer.Reply);
        Preferences.SetText("reward_bidding", reply.GetJsonString("reward_bidding"));
        UpdateConfigData(reply.GetJsonInt("count_per_day"), reply.GetJsonInt("interval_seconds"));
    }

    public static void UpdateConfigData(int count, int gap) => Save(Load() with { CountPerDay = count, IntervalSeconds = gap });

    static Record Load() => JsonFields.ReadJson(Preferences.GetText(RecordKey)) is { ValueKind: JsonValueKind.Object } stored
        ? new(stored.GetJsonInt("count_per_day"), stored.GetJsonInt("interval_seconds"),
            [.. stored.GetJsonList("lastTimeShowed").Select(time => Numbers.Read<long>(time.GetRawText()) ?? 0)])
        : new(0, FirstInterval, []);

    static void Save(Record record) => Preferences.SetText(RecordKey, $$"""
        {"vipType":0,"count_per_day":{{record.CountPerDay}},"interval_seconds":{{record.IntervalSeconds}},"lastTimeShowed":[{{string.Join(',', record.Shown)}}]}
        """);

    sealed record Record(int CountPerDay, int IntervalSeconds, long[] Shown);
}
