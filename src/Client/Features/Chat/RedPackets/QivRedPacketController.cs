using LegacyQivwq;
using proto;

namespace Mochuan.Client.Features.Chat;

/// <summary>Announces the red packets of the hall, and opens the windows that send and receive one.</summary>
public sealed class QivRedPacketController : SessionSingleton<QivRedPacketController>
{
    const double BannerSeconds = 6;

    /// <summary>The screens on which the banner may show: never a game that the user plays.</summary>
    static readonly string[] BannerScreens = [SceneType.MainScene, SceneType.GrandstandScene, SceneType.RecordScene, SceneType.OlderRecordScene];

    static readonly Dictionary<int, string> Refusals = new()
    {
        [(int)RedPacketState.Destroyed] = "红包已失效",
        [6] = "今天对局、声援或答题后才能抢红包",
        [7] = "在本房间最近5局中声援或答题后才能抢红包",
        [8] = "今天抢红包的次数已用完",
        [9] = "今天抢到的红包已达上限",
        [10] = "本周抢到的红包已达上限",
        [11] = "在本房间声援或答题后才能抢红包",
        [14] = "用户已被禁言",
        [15] = "最近10分钟内答题后才能抢红包",
    };

    /// <summary>The service tells more than once of those that are still open.</summary>
    readonly HashSet<long> announced = [];

    StageLayer? banner;
    DelayedCall? bannerEnd;
    bool isOpening;

    public static bool IsOffered => GameUrlConfigManager.Inst.isShowRedPackt && AppData.Inst.CurrentUIStyle != AppUIStyleType.IosPreview;

    /// <param name="isNewFrame">The watched game runs on a game-room server.</param>
    public static void ShowSendRedPacket(int room, bool isNewFrame) => AppUIManager.Inst.OpenFGUIByWindow(new SendRedPacketView(room, isNewFrame));

    public void Init()
    {
        this.Listen<byte[]>(MsgTypeID.MTID_SC_POST_RED_PACKET, OnPosted);
        this.Listen(eEventType.ON_SHOW_APPUI, _ => HideBanner());
    }

    public async void Open(PostedRedPacket packet)
    {
        if (isOpening)
            return;
        isOpening = true;
        var answer = await RedPacketCommand.Open(this, packet);
        isOpening = false;
        if (!AppUIManager.Inst.IsWaitedFor || answer.Reply is not { } reply)
            return;
        if (Refusals.TryGetValue(reply.errcode ?? 0, out var why))
            NewAlert.ShowAlert(StrUtil.GetStr(why), AlertType.Ok);
        else if (Enum.IsDefined((RedPacketState)(reply.errcode ?? 0)))
            AppUIManager.Inst.OpenFGUIByWindow(new ReceiveRedPacketView(packet, (RedPacketState)(reply.errcode ?? 0)));
        else
            NewAlert.ShowAlert(StrUtil.GetStr("操作失败，错误码：{0}", reply.errcode), AlertType.Ok);
    }

    /// <summary>The banner takes neither the focus nor the clicks beside it.</summary>
    public void ShowBanner(PostedRedPacket packet)
    {
        HideBanner();
        var view = Template.Load("ui://RedPacket/Banner");
        view.Say("sender", StrUtil.GetStr("{0}的红包", packet.SenderName));
        view.Say("greeting", packet.Greeting);
        view.OnClick("RedPacketBanner", () => Open(packet));
        banner = AppUIManager.Inst.Stage.Show(view, WindowLevel.Normal, modal: false, 0);
        bannerEnd = Delay(BannerSeconds, HideBanner);
    }

    protected override void OnDestroyed() => banner?.Close();

    void HideBanner()
    {
        bannerEnd?.Stop();
        banner?.Close();
        banner = null;
    }

    void OnPosted(byte[] body)
    {
        if (!GameUrlConfigManager.Inst.isShowRedPackt || NetMessage.DecodeProto<PostRedPacketResponse>(body) is not { errcode: 0, sender_info: { } from } posted
            || !announced.Add(posted.id))
            return;
        var packet = new PostedRedPacket(
            posted.id, posted.room_no, posted.total_money, posted.total_count, posted.tips ?? "",
            PostedRedPacket.SenderOf(from.uid, from.nick_name, from.user_name, from.country, from.grade),
            UserInfoHelp.GetUserAvatarUrl(from.uid, from.system_avatar_id ?? 0, from.custom_avatar_md5 ?? ""));
        MessageServerChat.Inst.Place(packet.Room, packet.Line());
        if (packet.Room != ChatHallController.Room)
            return;
        Msgs.Inst.Fire(eEventType.SMALL_RED_PACKET);
        if (IsOffered && XmlSetting.Inst.RedPacketBroadcast && WindowManger.Inst.Top is null && BannerScreens.Contains(SceneMgr.Inst.CurSceneName))
            ShowBanner(packet);
    }
}
