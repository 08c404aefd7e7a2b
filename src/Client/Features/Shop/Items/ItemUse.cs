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

    static void WearBadge(GoodsItem badge) => Spending.Inst.Ask(
        owner => ShopCommand.RequestQivUseItem(owner, badge.id), reply => OnBadgeChanged(reply.result, "使用失败："));

    static void CancelUseItem(GoodsItem badge) => Spending.Inst.Ask(
        owner => ShopCommand.RequestQivCancelUseItem(owner, badge.id), reply => OnBadgeChanged(reply.result, "取消使用失败："));

    static void OnBadgeChanged(int? result, string failure)
    {
        if (result is 0 or null)
            OnUsed();
        else
            Tips.ShowWhite(StrUtil.GetStr(failure) + result);
    }

    static void ShowChangeGrade(GoodsItem card, ProductDetailsOpenType type)
    {
        if (type == UseGo)
            ShopAlert.Tell(StrUtil.GetStr("请选择修改围棋/飞刀段位"));
        else if (IsTooStrong(type))
            ShopAlert.Note(StrUtil.GetStr(type == ChessGo ? "7段及以上不支持修改段位" : "刀圣及以上不支持修改段位"));
        else
            ChangeGradePanel.Show(new ChangeGradeInfo(type, card.id), (_, grade) => Spending.Inst.Ask(
                owner => ShopCommand.ChangeFlyCutterGradeRequest(owner, OpType(type), grade), OnChangeGradeResponse, ChangeGradePanel.Hide));
    }

    static void OnChangeGradeResponse(ChangeFlyCutterGradeResponse reply)
    {
        if (reply.result != 0)
        {
            Tips.ShowWhite(StrUtil.GetStr("修改段位失败：") + reply.result);
            return;
        }
        ChangeGradePanel.Hide();
        OnUsed("修改段位成功");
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
                () => Spending.Inst.Ask(owner => ShopCommand.ChangeFlyCutterRecordRequest(owner, OpType(type)), OnClearHistoryResponse))
                .DefaultToCancel();
    }

    static void OnClearHistoryResponse(ChangeFlyCutterRecordResponse reply)
    {
        if (reply.result == 0)
        {
            OnUsed("战绩清除成功");
            return;
        }
        Backpack.Inst.Refresh().Forget();
        Tips.Show(StrUtil.GetStr("战绩清除失败：") + reply.result);
    }

    static void RequestUseOtherItem(GoodsItem item) => Spending.Inst.Ask(
        owner => LegacyTCPService.Inst.AskOld<MobileUseItemRequest, UseItemResponse>(
            owner, MsgTypeID.MTID_CS_MOBILE_USE_ITEM, MsgTypeID.MTID_SC_MOBILE_USE_ITEM,
            new() { uid = UserInfoData.Inst.Self.uid, item_id = item.id, item_num = 1 }),
        reply =>
        {
            if (reply.error_code is 0 or null)
                OnUsed(item.IsAvatar ? "头像修改成功" : null);
            if (FeatureTable.Inst.TellerOf(item.id) is { } tell)
                tell(reply.error_code ?? 0);
            else if (reply.error_code > 0)
                Tips.ShowWhite(StrUtil.GetStr("使用失败：") + reply.error_code);
        });

    static void OnUsed(string? message = null)
    {
        ProductDetailsWindow.CloseIfOpen();
        UserInfoData.Inst.UpdateSelfInfo();
        Backpack.Inst.Refresh().Forget();
        if (message is not null)
            ShopAlert.Note(StrUtil.GetStr(message));
    }

    static bool IsTooStrong(ProductDetailsOpenType type) =>
        type == ChessGo ? UserInfoData.Inst.Self.dan >= FixedGrade : UserInfoData.Inst.Self.userFlyCutterInfo.grade >= FixedTitle;

    static int OpType(ProductDetailsOpenType type) => type == ChessGo ? 0 : 1;
}
