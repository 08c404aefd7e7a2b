/*
 * Shows the notices it is given in the same rows as the system message tab, but neither listens
 * for refreshes nor marks anything read.
 */
using proto.system_notice;

namespace Mochuan.Client.Features.Chat;

/// <summary>The system messages of one type.</summary>
public sealed class SystemNoticeDetailPanel(IReadOnlyList<Notice> notices) : FGUIWindowBaseView
{
    protected override string TemplateAddress => "ui://FriendPage/SystemNoticeDetailPanel";

    protected override void Bind(Template root)
    {
        root.OnClick("backButton", Back);
        SystemMessageController.ShowNotices(root.Child<PagedList>("noticeList"), notices);
    }
}
