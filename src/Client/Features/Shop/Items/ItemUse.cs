using LegacyQivwq;
using proto;
using proto.shop;
using static Mochuan.Client.Ui.Dialogs.ProductDetailsOpenType;

namespace Mochuan.Client.Features.Shop;

/// <summary>What using an owned item does, in either shop.</summary>
static class ItemUse
{
    /// <summary>From 7 dan and from the ninth fly-cutter title on, cards change nothing.</summary>
    const int FixedGrade = 24, FixedTitle = 9;

    /// <summary>Support items, which are used in a live room.</summary>
    static readonly int[] DoubleGoods = [34, 35, 36, 37, 38, 39, 45, 46, 62, 63, 68, 69];

    /// <param name="type">For grade and record cards, the game that they are to change.</param>
    public static void UseItem(GoodsItem item, ProductDetailsOpenType type)
    {
        if (item.IsBadge && item.IsUsing)
            CancelUseItem(item);
        else if (item.hasNum < 1 && !item.IsTimed)
            Tips.ShowWhite(StrUtil.GetStr("物品数量不足"));
        else if (item.IsOwnedExpired)
            Tips.Show(StrUtil.GetStr(item.IsBadge ? "该道具已到期，请前往商城重新获取" : "该头像已到期，请前往商城重新获取"));
        else if (item.id == (int)ITEM_ID_DEFINE.ITEM_NICKNAME_CHANGE)
            ChangeNameAlert.Show();
        else if (item.IsGradeCard)
            ShowChangeGrade(item, type);
        else if (item.IsRecordCard)
            ShowClearHistory(type);
        else if (item.IsBadge)
            WearBadge(item);
        else if (item.IsAvatar)
            NewAlert.Confirm(StrUtil.GetStr("确认修改头像吗?"), () => RequestUseOtherItem(item));
        else if (DoubleGoods.Contains(item.id))
            ShopAlert.Tell(StrUtil.GetStr("支持道具请在观战支持页面使用"));
        else
            RequestUseOtherItem(item);
    }

    public static void OnChangeName()
    {
        Tips.ShowWhite(StrUtil.GetStr("昵称修改成功"));
        OnUsed();
    }

    static void WearBadge(GoodsItem badge) =>
        Spending.Inst.Ask(owner => ShopCommand.RequestQivUseItem(owner, badge.id), _ => OnUsed(), Refused("使用失败："));

    static void CancelUseItem(GoodsItem badge) =>
        Spending.Inst.Ask(owner => ShopCommand.RequestQivCancelUseItem(owner, badge.id), _ => OnUsed(), Refused("取消使用失败："));

    static Action<IReply> Refused(string words) => reply => Tips.ShowWhite(StrUtil.GetStr(words) + reply.Code);

    static void ShowChangeGrade(GoodsItem card, ProductDetailsOpenType type)
    {
        if (type == UseGo)
            ShopAlert.Tell(StrUtil.GetStr("请选择修改围棋/飞刀段位"));
        else if (IsTooStrong(type))
            ShopAlert.Note(StrUtil.GetStr(type == ChessGo ? "7段及以上不支持修改段位" : "刀圣及以上不支持修改段位"));
        else
            ChangeGradePanel.Show(new ChangeGradeInfo(type, card.id), (_, grade) => Spending.Inst.Ask(
                owner => ShopCommand.ChangeFlyCutterGradeRequest(owner, OpType(type), grade),
                _ =>
                {
                    ChangeGradePanel.Hide();
                    OnUsed("修改段位成功");
                },
                Refused("修改段位失败："), ChangeGradePanel.Hide));
    }

    static void ShowClearHistory(ProductDetailsOpenType type)
    {
        if (type == UseGo)
            ShopAlert.Tell(StrUtil.GetStr("请选择清除围棋/飞刀战绩"));
        else if (IsTooStrong(type))
            ShopAlert.Note(StrUtil.GetStr(type == ChessGo ? "7段及以上不支持清除战绩" : "刀圣及以上不支持清除战绩"));
        else
            NewAlert.Confirm(
                StrUtil.GetStr("使用后您的{0}总战绩、当前战绩等将清零，棋谱继续保存。确认清除战绩吗？", StrUtil.GetStr(type == ChessGo ? "围棋" : "飞刀")),
                () => Spending.Inst.Ask(
                    owner => ShopCommand.ChangeFlyCutterRecordRequest(owner, OpType(type)), _ => OnUsed("战绩清除成功"),
                    HasNoResults(type) ? _ => Tips.ShowWhite(StrUtil.GetStr("暂无战绩")) : Refused("战绩清除失败：")))
                .DefaultToCancel();
    }

    static void RequestUseOtherItem(GoodsItem item) => Spending.Inst.Ask(
        owner => LegacyTCPService.Inst.Ask<MobileUseItemRequest, UseItemResponse>(
            owner, MsgTypeID.MTID_CS_MOBILE_USE_ITEM, MsgTypeID.MTID_SC_MOBILE_USE_ITEM,
            new() { uid = UserInfoData.Inst.Self.uid, item_id = item.id, item_num = 1 }),
        _ =>
        {
            OnUsed(item.IsAvatar ? "头像修改成功" : null);
            FeatureTable.Inst.TellerOf(item.id)?.Invoke(0);
        },
        reply =>
        {
            if (FeatureTable.Inst.TellerOf(item.id) is { } tell)
                tell(reply.error_code ?? 0);
            else
                Refused("使用失败：")(reply);
        });

    static void OnUsed(string? message = null)
    {
        ProductDetailsWindow.CloseIfOpen();
        UserInfoData.Inst.UpdateSelfInfo();
        Backpack.Inst.Refresh(ChannelMgr.OutOfTimeInAll).Forget();
        if (message is not null)
            ShopAlert.Note(StrUtil.GetStr(message));
    }

    static bool IsTooStrong(ProductDetailsOpenType type) =>
        type == ChessGo ? UserInfoData.Inst.Self.dan >= FixedGrade : UserInfoData.Inst.Self.userFlyCutterInfo.grade >= FixedTitle;

    static bool HasNoResults(ProductDetailsOpenType type) => type == ChessGo
        ? UserInfoData.Inst.Self is { totalwin: 0, totallost: 0 }
        : UserInfoData.Inst.Self.userFlyCutterInfo is { total_win: null or 0, total_lost: null or 0 };

    static int OpType(ProductDetailsOpenType type) => type == ChessGo ? 0 : 1;
}
