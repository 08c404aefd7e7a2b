using UserActionStatisticsSvr;

namespace Mochuan.Client.Features.Profile;

/// <summary>Takes what the user has to say and sends it with today's logs.</summary>
public sealed class FeedbackFguiView : FGUIWindowBaseView
{
    TextBox content = null!;

    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://Setting/FeedbackPage";

    public override void Back()
    {
        if (string.IsNullOrWhiteSpace(content.Text))
            Close();
        else
            NewAlert.Confirm(StrUtil.GetStr("反馈还没有提交，确定离开吗？"), Close).DefaultToCancel();
    }

    protected override void Bind(Template root)
    {
        content = root.Child<TextBox>("content");
        root.OnClick("backbtn", Back);
        root.OnClick("submitbtn", Submit);
    }

    protected override void OnStarted()
    {
        content.Focus();
        GlobalView.Inst.StartHttpReport(UActionType11.Enter_Feedback);
    }

    protected override void OnDestroyed() => GlobalView.Inst.StartHttpReport(UActionType11.Leave_Feedback);

    /// <summary>The page stays until the text has arrived, so that it need not be typed again.</summary>
    async void Submit()
    {
        if (string.IsNullOrWhiteSpace(content.Text))
        {
            NewAlert.ShowAlert(StrUtil.GetStr("您输入的反馈内容为空，请重新输入"), AlertType.Ok);
            return;
        }
        var (submit, today) = (Root.Child<Button>("submitbtn"), World.Now.Date);
        submit.IsEnabled = false;
        var (begin, end) = (CommonTool.DataTimeToUnix(today), CommonTool.DataTimeToUnix(today.AddDays(1)) - 1);
        var answer = await Farsight.StartPushLogByFiles(this, begin, end, content.Text);
        submit.IsEnabled = true;
        if (answer.Reply is null)
            return;
        Close();
        NewAlert.ShowAlert(StrUtil.GetStr("反馈发送成功"), AlertType.Ok);
    }
}
