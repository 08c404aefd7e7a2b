using LegacyQivwq;
using proto;

namespace Mochuan.Client.Ui.Dialogs;

/// <summary>Pays for a new nickname with a card. No second card is sent until the first is answered, even if its window has closed.</summary>
public sealed class RenameCard : SessionSingleton<RenameCard>
{
    const int ItemId = 1, NameTaken = -1406;

    /// <summary>A reply that takes longer has been lost with its connection.</summary>
    const double LongestWait = 60;

    DelayedCall? timeOut;

    /// <summary>The name that the server has not answered yet.</summary>
    public string? PendingName { get; private set; }

    /// <summary>The wait is over; true when the name has been changed.</summary>
    public event Action<bool>? Ended;

    public async void RequestChangeName(string name)
    {
        if (PendingName is not null)
            return;
        PendingName = name;
        timeOut = Delay(LongestWait, GiveUp);
        var request = new MobileUseItemRequest { uid = UserInfoData.Inst.Self.uid, item_id = ItemId, item_num = 1, new_nickname = name };
        var reply = await LegacyTCPService.Inst.Ask<MobileUseItemRequest, UseItemResponse>(
            this, MsgTypeID.MTID_CS_MOBILE_USE_ITEM, MsgTypeID.MTID_SC_MOBILE_USE_ITEM, request);
        if (reply is null)
            Tips.ShowWhite(StrUtil.GetStr("系统忙，请稍后再试"));
        else
            OnReply(reply);
    }

    /// <summary>A reply that comes after the request's own time-out is heard on the bus.</summary>
    protected override void OnCreated() => this.Listen<byte[]>(MsgTypeID.MTID_SC_MOBILE_USE_ITEM, body =>
    {
        if (NetMessage.DecodeProto<UseItemResponse>(body) is { item_id: null or ItemId } reply)
            OnReply(reply);
    });

    void OnReply(UseItemResponse reply)
    {
        if (PendingName is null)
            return;
        End(isChanged: reply.error_code == 0);
        if (reply.error_code == 0)
            Msgs.Inst.Fire(eEventType.Change_Name);
        else
            Tips.ShowWhite(reply.error_code == NameTaken ? StrUtil.GetStr("用户名已存在") : StrUtil.GetStr("系统忙，请稍后再试"));
    }

    /// <summary>The user's record tells whether the card was spent after all.</summary>
    void GiveUp()
    {
        End(isChanged: false);
        UserInfoData.Inst.UpdateSelfInfo();
    }

    void End(bool isChanged)
    {
        timeOut?.Stop();
        PendingName = null;
        Ended?.Invoke(isChanged);
    }
}
