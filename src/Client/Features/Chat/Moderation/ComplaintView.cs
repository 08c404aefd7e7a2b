namespace Mochuan.Client.Features.Chat;

/// <summary>Reports the partner of a private chat to the game masters.</summary>
public sealed class ComplaintView(long respondent, string name) : FGUIWindowBaseView
{
    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://Chat/Complaint";

    protected override void Bind(Template root)
    {
        root.OnClick("cancle", Close);
        root.OnClick("sure", Send);
    }

    /// <summary>The outcome is told even to a user who has left the window meanwhile.</summary>
    async void Send()
    {
        var sure = Root.Child<Button>("sure");
        var chosen = Root.Child<StackPanel>("reasons").Children.OfType<RadioButton>().First(option => option.IsChecked == true);
        var reason = StrUtil.GetStr("移动端举报:") + chosen.Content + Root.Child<TextBox>("details").Text;
        sure.IsEnabled = false;
        var answer = await GMsvrCommand.UserSMSComplaintRequest(UserSession.Current, respondent, name, reason);
        sure.IsEnabled = true;
        // A refused complaint stays in the window, to be sent again.
        if (answer.Reply is not { } reply)
            return;
        Close();
        NewAlert.ShowAlert(StringHelper.Either(reply.result_msg, StrUtil.GetStr("举报成功")), AlertType.Ok);
    }
}
