namespace Mochuan.Online.Net;

/// <summary>Periodic reports: heartbeats of the side links, the user's online state and the gateway's latency.</summary>
public sealed class HeartBeatService : SessionSingleton<HeartBeatService>
{
    readonly List<object> lag_info = [];
    DelayedCall? heartBeat, onlineReport, lagReport;

    /// <summary>Raised whenever the side links are due to show that they are alive.</summary>
    public event Action? OnSendHeartBeat;

    /// <summary>Starts the online report, or its interval anew.</summary>
    public void StartOnlineReprotHeartBeat()
    {
        onlineReport?.Stop();
        onlineReport = Delay(GameConfigMgr.Inst.OnlinerReportInterval, () =>
        {
            OnlineSvrCommand.Inst.Online_state_ReportRequest();
            StartOnlineReprotHeartBeat();
        });
    }

    public void StartReportLag() => lagReport ??= Delay(GameConfigMgr.Inst.ReportLagInterval, () =>
    {
        ReportLagRequest();
        lagReport = null;
        StartReportLag();
    });

    /// <param name="lag">Milliseconds that a heartbeat took to be answered; null when it was not answered.</param>
    public void AddReportLagData(long? lag) => lag_info.Add(new Dictionary<string, object?>
    {
        ["client_request_time"] = UtilityTools.GetMillSecondsTimeStamp(),
        ["lag_ms"] = lag ?? -1,
    });

    protected override void OnCreated()
    {
        KeepAlive();
        this.Listen(eEventType.Game_Config_Update_Finshed, _ => KeepAlive());
    }

    void KeepAlive()
    {
        heartBeat?.Stop();
        heartBeat = Delay(GameConfigMgr.Inst.HeartBeatInterval, KeepAlive);
        OnSendHeartBeat?.Invoke();
    }

    async void ReportLagRequest()
    {
        var report = new Dictionary<string, object?>
        {
            ["uid"] = UserInfoData.Inst.Self.uid,
            ["client_type"] = CorvinCommon.GetClientType,
            ["lag_info"] = lag_info.ToArray(),
            ["qgw_server_id"] = ChannelMgr.Inst.QgwLoginRsp is { } login ? login.qgw_server_id ?? 0 : null,
            ["lobby_info"] = Array.Empty<object>(),
        };
        lag_info.Clear();
        var reply = await HttpRequest.Request(HttpRequest.RequestType.PostJson, ServiceSettings.Inst.Host(WebHost.Main) + "/cgi/ReportLag", report);
        if (JsonFields.ReadJson(reply).GetJsonInt("result") is not 0 and var result)
            Log.Error($"ReportLagResponse Result{result}");
    }
}
