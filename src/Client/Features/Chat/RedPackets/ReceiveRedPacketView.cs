using LegacyQivwq;
using proto;

namespace Mochuan.Client.Features.Chat;

/// <summary>A red packet that the user has opened: the button that grabs a share, then who has got how much.</summary>
public sealed class ReceiveRedPacketView(PostedRedPacket packet, RedPacketState state) : FGUIWindowBaseView
{
    const int Closed = 0, Opened = 1;
    const double SecondsForList = 5;

    readonly List<RedPacketWaterBill> shares = [];
    PagedList list = null!;
    DelayedCall? listTimeOut;

    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://RedPacket/ReceiveRedPacket";

    /// <summary>The list shows with its last page.</summary>
    public void TakePage(RTL_RedPacketWaterBillInfo page)
    {
        if (page.red_id != packet.Id && page.red_id != 0)
            return;
        if (page.current_page_index is 0 or null)
            shares.Clear();
        shares.AddRange(page.redpacket_packet);
        if (page.red_id != 0 && page.current_page_index < page.total_page_count - 1)
            return;
        listTimeOut?.Stop();
        list.ShowRows(shares, "ui://RedPacket/ShareRow", ShowShare);
        Root.Say("summary", StrUtil.GetStr("已领取{0}/{1}个，共{2}墨币", shares.Count, packet.Count, StringHelper.FormatMoneyWithComma(packet.Amount)));
        if (shares.Find(share => share.user_info?.uid == UserInfoData.Inst.Self.uid) is { } own)
            ShowOwnShare(own.snmoney ?? 0);
    }

    protected override void Bind(Template root)
    {
        list = root.Child<PagedList>("shares");
        list.MoreWanted += AskForShares;
        root.Child<Picture>("avatar").Address = packet.Avatar;
        root.Say("sender", StrUtil.GetStr("{0}的红包", packet.SenderName));
        root.Say("greeting", packet.Greeting);
        root.OnClick("CloseButton", Close);
        root.OnClick("GrabBtn", Grab);
        root.Pages("Step").Page = Closed;
        this.Listen<byte[]>(MsgTypeID.MTID_SC_RESPONSE_RED_PACKET_WATER_BILL, body =>
        {
            if (NetMessage.DecodeProto<RTL_RedPacketWaterBillInfo>(body) is { } page)
                TakePage(page);
        });
        if (state != RedPacketState.Waiting)
            ShowOutcome(state);
    }

    /// <summary>The user's coins grow even when the window was closed before the reply.</summary>
    async void Grab()
    {
        var button = Root.Child<Button>("GrabBtn");
        button.IsEnabled = false;
        var answer = await RedPacketCommand.Grab(UserSession.Current, packet);
        button.IsEnabled = true;
        UserInfoData.Inst.UpdateSelfInfo();
        if (IsGone || answer.Reply is not { } reply)
            return;
        ShowOutcome(reply.get_money > 0 ? RedPacketState.Grabbed : RedPacketState.Empty);
        ShowOwnShare(reply.get_money);
    }

    void ShowOutcome(RedPacketState outcome)
    {
        Root.Pages("Step").Page = Opened;
        Root.Say("outcome", StrUtil.GetStr(outcome switch
        {
            RedPacketState.Grabbed => "已领取",
            RedPacketState.Expired => "红包已过期",
            RedPacketState.Empty => "手慢了，红包派完了",
            RedPacketState.MissedThisTime => "这次没抢到，再接再厉",
            _ => "没有抢到",
        }));
        list.ShowLoading();
        AskForShares();
    }

    void ShowOwnShare(long coins)
    {
        Root.SetGObjectVisble("outcome", coins <= 0);
        Root.Child<IconText>("gain").IsVisible = coins > 0;
        Root.Child<IconText>("gain").Text = StringHelper.FormatMoneyWithComma(coins, withPlus: true);
    }

    void AskForShares()
    {
        listTimeOut = Delay(SecondsForList, list.ShowNoAnswer);
        RedPacketCommand.RequestShares(packet.Id);
    }

    static void ShowShare(Template row, RedPacketWaterBill share)
    {
        var user = share.user_info ?? new();
        row.Child<Picture>("avatar").Address = UserInfoHelp.GetUserAvatarUrl(user.uid, user.system_avatar_id ?? 0, user.custom_avatar_md5 ?? "");
        row.Say("name", StringHelper.CutName(share.username ?? ""));
        row.Say("time", QivChatHelp.TimeText(share.birth_time));
        row.Child<IconText>("coins").Text = StringHelper.FormatMoneyWithComma(share.snmoney ?? 0);
        row.OnClick("avatar", () => UserInfoData.Inst.ShowUserInfoPanel(user.uid));
    }
}
