using System.Net.NetworkInformation;
using Mochuan.Client.Web;
using ProtoBuf;

namespace Mochuan.Client.Net;

/// <summary>Owns the gateway channel: drives it, starts it again when it is lost, and sends every request of the features.</summary>
public sealed class ChannelMgr : SingletonMono<ChannelMgr>
{
    /// <summary>How long a request waits for its reply, in seconds, unless its feature says otherwise.</summary>
    public const int OutOfTime = 6;

    const long TokenLifeSeconds = 12 * 60 * 60;

    /// <summary>So many failures in a row are no short trouble: at the login, where nothing else shows them, the user is asked.</summary>
    const int FailuresToTell = 3;

    QGWChannel? _qgwChannel;
    ChannelStatus? lastStatus;
    long TokenCountDownOriginSeconds, sessionsIssued;
    int failures;

    public bool IsTokenApproachExpire => UtilityTools.GetTotalSeconds() - TokenCountDownOriginSeconds >= TokenLifeSeconds;

    public ChannelStatus Status => _qgwChannel?.Status ?? ChannelStatus.Idel;

    /// <summary>What the gateway said when it let the user in.</summary>
    public QGW.LoginResponse? QgwLoginRsp => _qgwChannel?.QgwLoginRsp;

    /// <summary>Starts the channel of a signed-in user. One that exists reconnects by itself.</summary>
    public void Connect()
    {
        if (_qgwChannel != null)
            return;
        failures = 0;
        _qgwChannel = new QGWChannel();
        _qgwChannel.OnChannelStatusChanged += OnChannelStatusChanged;
        InitChannel();
    }

    /// <summary>Ends the channel at logout.</summary>
    public void Reset()
    {
        _qgwChannel?.Close();
        _qgwChannel = null;
    }

    /// <summary>How well the gateway is reached: 3 good, 2 fair, 1 bad, 0 not at all.</summary>
    public int GetNetDelay() => _qgwChannel is { Status: ChannelStatus.Connected } connected ? connected.GetNetDelay() : 0;

    /// <summary>2 when this machine has a network, 0 when it has none.</summary>
    public int GetNetTypeWorkType() => NetworkInterface.GetIsNetworkAvailable() ? 2 : 0;

    /// <summary>Sends a request; its reply goes to the service of the server type. Without a channel it is dropped.</summary>
    /// <param name="request">Nothing sends the message id alone.</param>
    public void SendQGWChannelMsg<T>(int msgid, T? request, int server_type, int? serverid = null, int outOfTime = OutOfTime)
        where T : class, IExtensible => _qgwChannel?.SendMsg(msgid, request, server_type, serverid, outOfTime);

    /// <summary>The same with a callback, which gets the result code, and the reply only when that is 0.</summary>
    /// <remarks>It stays for later messages of the same id. Whether the server did what was asked stands in the reply: success is a present 0.</remarks>
    public void SendQGWChannelMsgCallback<T, TReply>(int msgid, T? request, int server_type, Action<int, TReply?> callback)
        where T : class, IExtensible where TReply : class, IExtensible
    {
        SendQGWChannelMsg(msgid, request, server_type);
        _qgwChannel?.QgwNetEvents.SetCallback(server_type, msgid, callback);
    }

    /// <summary>The same for code that awaits.</summary>
    public Awaited<IResponse> AsySendQGWChannelMsg<T>(int msgid, T? request, int server_type, int? serverid = null, int outOfTime = OutOfTime)
        where T : class, IExtensible
    {
        if (_qgwChannel != null)
            return _qgwChannel.AsyncSendMsg(msgid, request, server_type, serverid, outOfTime);
        var unsent = new Awaited<IResponse>();
        unsent.Complete(new IResponse(IResponse.OverTime, null));
        return unsent;
    }

    /// <summary>A number that no other request of this user has had.</summary>
    public long SlefAddClientSessionId() => UtilityTools.GetMillSecondsTimeStamp() * 10000 + sessionsIssued++;

    protected override void OnCreated()
    {
        TokenCountDownOriginSeconds = UtilityTools.GetTotalSeconds();
        Repeat(90, 90, RefreshOldToken);
    }

    protected override void OnFixedStep() => _qgwChannel?.Update(World.FrameSeconds);

    protected override void OnPaused(bool paused)
    {
        if (!paused)
        {
            _qgwChannel?.QuickRecovery();
            return;
        }
        _qgwChannel?.ResetSendMsgList();
        RefreshOldToken();
    }

    protected override void OnDestroyed() => Reset();

    void InitChannel()
    {
        var address = DynamicIPConfigManger.Inst.GetIPConfigByType(ServiceType.QGW_IP);
        LegacyQivwq.Log.Info($"InitChannel QGWIP: {address.IP} QGWPort: {address.Port}");
        _qgwChannel?.InitChannel(address.IP, address.Port);
    }

    /// <summary>The rest of the client hears of changes only, and not of the first connection.</summary>
    void OnChannelStatusChanged(ChannelStatus status)
    {
        if (lastStatus is { } last && last != status)
            Msgs.Inst.Fire(status == ChannelStatus.Connected ? eEventType.OnQGWChannelConnected : eEventType.OnQGWChannelDisConnected);
        lastStatus = status;
        if (status == ChannelStatus.Disconnected)
        {
            InitChannel();
            if (QgwLoginRsp == null && ++failures % FailuresToTell == 0)
                UIDialog.Show(StrUtil.GetStr("网络连接超时，请重试"), UIDialog.UIDialogType.RELOGIN_OR_CONTINUE, GiveUpOrGoOn);
            return;
        }
        if (failures >= FailuresToTell)
            NewAlert.Hide();
        failures = 0;
    }

    /// <summary>Attempts go on while the question stands, so that going on needs nothing.</summary>
    static void GiveUpOrGoOn(UIDialog.ClickType answer)
    {
        if (answer == UIDialog.ClickType.CANCEL)
            QLoginController.Inst.LogOut();
    }

    void RefreshOldToken()
    {
        if (IsTokenApproachExpire && !CorvinCommon.Inst.QGWTokenIsNull)
            UpdateBexaHTTPSvrToken();
    }

    async void UpdateBexaHTTPSvrToken()
    {
        var self = UserInfoData.Inst.Self;
        var reply = await HttpRequest.Request(HttpRequest.RequestType.Post, DynamicIPConfigManger.Inst.GetHttpHeader() + "/cgi/UpdateToken",
            new Dictionary<string, object?>
            {
                ["uid"] = self.uid,
                ["account_type"] = self.AccountType,
                ["client_type"] = CorvinCommon.GetClientType,
                ["token"] = Convert.ToBase64String(CorvinCommon.Inst.PCLoginCiphertext),
            });
        var json = CGIMaker.ReadJson(reply);
        // Only a real credential may take the place of the one that works.
        if (json.GetJsonString("result") != "0" || json.GetJsonBase64("token") is not { Length: > 0 } token)
            return;
        QLoginController.Inst.RenewToken(json.GetJsonString("token"), token);
        TokenCountDownOriginSeconds = UtilityTools.GetTotalSeconds();
    }
}
