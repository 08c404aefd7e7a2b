namespace Mochuan.Client.Features.Share;

/// <summary>Lets the user choose where to share: the link of the login context or, with a callback, the opener's picture.</summary>
public sealed class ShareView(ShareViewData? shareData = null, Action<SharePlatform>? delOnOK = null) : SheetView
{
    static readonly Dictionary<string, SharePlatform> Buttons = new()
    {
        ["PLButton"] = SharePlatform.PL,
        ["PLFriendButton"] = SharePlatform.PLZone,
        ["YPButton"] = SharePlatform.YP,
        ["YPKongJianButton"] = SharePlatform.YPZone,
    };

    protected override string TemplateAddress => "ui://Share/Share";

    bool IsPicture => delOnOK is not null && shareData?.sourceType == ShareViewSourceType.ScreenShot;

    public static void ShowView(ShareViewData data, Action<SharePlatform> share) => AppUIManager.Inst.OpenFGUIByWindow(new ShareView(data, share));

    /// <summary>Puts a link and the texts of its card into the login context and opens the window.</summary>
    public static void ShowLink(string kind, string title, string summary, string link, ShareViewData? data = null)
    {
        var card = CorvinCommon.Inst;
        (card.MakeLiveH5ShareType, card.MakeShareRoomName, card.MakeShareDesc, card.H5shareMaker) = (kind, title, summary, link);
        AppUIManager.Inst.OpenFGUIByWindow(new ShareView(data));
    }

    /// <summary>True, after telling so, when the user is a guest: guests cannot share games.</summary>
    public static bool RefusesGuest()
    {
        var isGuest = PlayerLoginDataMgr.Inst.LoginType is LoginType.LoginByGuest or LoginType.LoginByPC;
        if (isGuest)
            NewAlert.ShowAlert(StrUtil.GetStr("您当前登录的是游客状态，不能分享哦！"), AlertType.Ok, title: StrUtil.GetStr("提示"));
        return isGuest;
    }

    protected override void BindSheet(Template root)
    {
        var card = CorvinCommon.Inst;
        root.Pages("isPicture").Page = IsPicture ? 1 : 0;
        root.Say("cardTitle", card.MakeLiveH5ShareType + card.MakeShareRoomName);
        root.Say("cardSummary", card.MakeShareDesc.Trim());
        root.OnClick("NoShareButton", Back);
        foreach (var (name, platform) in Buttons)
            root.OnClick(name, () => OnClickShare(platform));
    }

    async void OnClickShare(SharePlatform platform)
    {
        Close();
        if (IsPicture)
        {
            delOnOK!(platform);
            return;
        }
        var card = CorvinCommon.Inst;
        var title = shareData?.TitleFor?.Invoke(platform) ?? card.MakeLiveH5ShareType + card.MakeShareRoomName;
        var sharing = ShareManager.ShareWithUrl(platform, title, card.MakeShareDesc, card.H5shareMaker);
        if (await sharing.For(UserSession.Current) && shareData is { sourceType: not ShareViewSourceType.other })
            shareData.successCallBack?.Invoke(shareData.sourceType);
    }
}
