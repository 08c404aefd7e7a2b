using LegacyQivwq;
using proto;

namespace Mochuan.Client.Ui.Dialogs;

/// <summary>Pays for a new nickname with a card. No second card is sent until the first is answered, even if its window has closed.</summary>
public sealed class RenameCard : SessionSingleton<RenameCard>
{
    const int ItemId = 1, NameTaken = -1406;

    /// <summary>The name that the server has not answered yet.</summary>
    public string? PendingName { get; private set; }

    /// <summary>The wait is over; true when the name has been changed.</summary>
    public event Action<bool>? Ended;

    public async void RequestChangeName(string name)
    {
        if (PendingName is not null)
            return;
        PendingName = name;
        var request = new MobileUseItemRequest { uid = UserInfoData.Inst.Self.uid, item_id = ItemId, item_num = 1, new_nickname = name };
        var answer = await LegacyTCPService.Inst.Ask<MobileUseItemRequest, UseItemResponse>(
            this, MsgTypeID.MTID_CS_MOBILE_USE_ITEM, MsgTypeID.MTID_SC_MOBILE_USE_ITEM, request)
            .Saying(reply => reply.error_code == NameTaken ? StrUtil.GetStr("用户名已存在") : StrUtil.GetStr("系统忙，请稍后再试"));
        PendingName = null;
        Ended?.Invoke(answer.Code == 0);
        // Without an answer the user's record tells whether the card was spent after all.
        if (answer.IsSilent)
            UserInfoData.Inst.UpdateSelfInfo();
        else if (answer.Code == 0)
            Msgs.Inst.Fire(eEventType.Change_Name);
    }
}
