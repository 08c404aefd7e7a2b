using Avalonia.Controls;
using Mochuan.Client.Features.Chat;

namespace Mochuan.Client.Features.Profile;

/// <summary>What else can be done about another user: unfollow or write, block, report.</summary>
public sealed class ReportPanel(PeopleInfomationController page) : SheetView
{
    Button shield = null!;
    bool isBlocked;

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

    protected override async void OnStarted()
    {
        shield.IsEnabled = false;
        if (await FriendSvrCommand.CheckBlcakRequest(this, page.user.uid) is not { Reply: { } reply })
            return;
        isBlocked = reply.is_black == true;
        shield.Content = isBlocked ? StrUtil.GetStr("取消屏蔽") : StrUtil.GetStr("屏蔽");
        shield.IsEnabled = true;
    }

    async void ToggleBlock()
    {
        shield.IsEnabled = false;
        if (await FriendSvrCommand.SetBlocked(page.user.uid, !isBlocked).For(this))
            Close();
        shield.IsEnabled = true;
    }
}
