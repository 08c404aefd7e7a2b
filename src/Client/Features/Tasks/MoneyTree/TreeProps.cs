/*
 * Turns the error code of a prop's use or purchase into words for the user. The server's own text
 * is preferred; without it the code picks the message, and codes with no special case fall through
 * to ShowFailure. Messages go out through ShopAlert, except that a lack of diamonds asks whether
 * to open the purchase page.
 */
using Mochuan.Client.Features.Shop;
using static proto.task.TaskErrCode;

namespace Mochuan.Client.Features.Tasks;

/// <summary>The props that turn the day's tree into a peach or a fairy tree.</summary>
public static partial class TreeProps
{
    public const int PeachTreeShopItemID = 82, FairyTreeShopItemID = 83;

    const int Done = 0, NoProp = 103010, NotBought = 103014, NoDiamonds = 103016;
    /// <summary>
    /// These three come from the task enum, and the local names give the sense in which they are
    /// used here: EC_TASK_NOT_FINISH is told as a tree that is already upgraded.
    /// </summary>
    const int FinishedToday = (int)EC_TASK_FINISH, Upgraded = (int)EC_TASK_NOT_FINISH, OtherTree = (int)EC_TASK_OTHER_TREE_GROW;

    /// <summary>Tells how the use of a prop from the backpack has ended.</summary>
    /// <param name="content">The server's words, which go before ours.</param>
    public static void ShowConsumePropResultErrorCode(int errorCode, int itemId, string content)
    {
        // Any id other than 82 gets the fairy tree's words, so a third prop would need its own
        // case.
        var isPeach = itemId == PeachTreeShopItemID;
        if (content.Length > 0)
            ShowBuyPropResult(content);
        else if (errorCode == Done)
        {
            ShowBuyPropResult(StrUtil.GetStr(isPeach ? "蟠桃树升级成功!" : "神仙树升级成功!"));
            // The upgrade changes the tree on the server; asking again lets the controller store
            // it and its listeners redraw.
            GoldFarmController.Inst.RequestTreeStatus();
        }
        else if (errorCode == FinishedToday)
            ShowBuyPropResult(StrUtil.GetStr("今日{0}任务已完成 ", StrUtil.GetStr(isPeach ? "蟠桃树" : "神仙树")));
        else if (errorCode is Upgraded or OtherTree)
            ShowBuyPropResult(StrUtil.GetStr(errorCode == Upgraded ? "您已升级当前果树。" : "其它果树种植中，请收获后再升级。"));
        else
            ShowFailure(errorCode);
    }

    static void ShowBuyPropResult(string text) => ShopAlert.Tell(text);

    /// <summary>
    /// The last resort for a code: an unknown one, say 7, is put into the general upgrade message,
    /// and NotBought into the purchase message, so the user can quote the number.
    /// </summary>
    static void ShowFailure(int errorCode)
    {
        if (errorCode == NoDiamonds)
            NewAlert.Confirm(StrUtil.GetStr("钻石不足，是否前往充值？"), () => AppUIManager.Inst.OpenFGUIByWindow(new BuyDiamondPage()));
        else if (errorCode == NoProp)
            ShowBuyPropResult(StrUtil.GetStr("道具不足! "));
        else
            ShowBuyPropResult(StrUtil.GetStr(errorCode == NotBought ? "购买商品失败，错误{0} 。" : "果树升级失败，请稍后再试。 错误: {0} ", errorCode));
    }
}
