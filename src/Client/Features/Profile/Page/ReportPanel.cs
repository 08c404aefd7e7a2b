using Mochuan.Client.Features.Chat;

namespace Mochuan.Client.Features.Profile;

/// <summary>What else can be done about another user: unfollow or write, block, report.</summary>
public sealed class ReportPanel(PeopleInfomationController page) : SheetView
{
    Button shield = null!;
    bool? isBlocked;

    protected override string TemplateAddress => "ui://PeopleInformationIosMode/ReportPanel";

    protected override void BindSheet(Template root)
    {
        shield = root.Child<Button>("shield");
        root.Say("title", page.user.nickName);
        root.Child<Button>("follow").Content = page.IsFollowed ? StrUtil.GetStr("取消关注") : StrUtil.GetStr("发私信");
        root.OnClick("follow", () =>
        {
            Close();
            if (page.IsFollowed)
                page.SetFollowing(false);
            else
                page.OpenPrivateChat();
        });
        root.OnClick("shield", ToggleBlock);
        root.OnClick("report", () =>
        {
            Close();
            UNIWebView.OpenUrl(ReportUser.GetReportUrl(page.user, page.user.signature));
        });
    }

    protected override void OnStarted() => AskWhetherBlocked().Forget();

    async Task AskWhetherBlocked()
    {
        shield.IsEnabled = false;
        if (await FriendSvrCommand.CheckBlcakRequest(this, page.user.uid) is { Reply: { } reply })
            isBlocked = reply.is_black == true;
        shield.Content = isBlocked == true ? StrUtil.GetStr("取消屏蔽") : StrUtil.GetStr("屏蔽");
        shield.IsEnabled = true;
    }

    /// <summary>Where the first question got no answer, the press asks again. Whoever turns out to be blocked stays so until the next press.</summary>
    async void ToggleBlock()
    {
        if (isBlocked is null)
        {
            await AskWhetherBlocked();
            if (isBlocked != false)
                return;
        }
        shield.IsEnabled = false;
        if (await FriendSvrCommand.SetBlocked(page.user.uid, isBlocked == false).For(this))
            Close();
        shield.IsEnabled = true;
    }
}
