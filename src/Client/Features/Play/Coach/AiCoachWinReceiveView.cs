namespace Mochuan.Client.Features.Play;

/// <summary>The opponent claims the win. Whoever gives no answer plays on.</summary>
public sealed class AiCoachWinReceiveView(long requesterUid, int seconds, bool isFriendly) : FGUIWindowBaseView
{
    public override double alphaModalLayer => 0.15;

    protected override string TemplateAddress => "ui://AiCoach/AiCoachWinReceive";

    public override void Back() => Answer(accepts: false);

    protected override void Bind(Template root)
    {
        root.OnClick("continue", Back);
        root.OnClick("end", () => Answer(accepts: true));
        CountDown(root.Child<Button>("end"), seconds);
    }

    void CountDown(Button end, int left)
    {
        end.Content = isFriendly ? StrUtil.GetStr("提前结束 {0}s", left) : StrUtil.GetStr("免战绩结束 {0}s", left);
        Delay(1, left > 1 ? () => CountDown(end, left - 1) : Back);
    }

    void Answer(bool accepts)
    {
        if (!Shown)
            return;
        // Its time may have run out just before a click.
        Expire();
        GameSvrCommand.AnswerAdmitWinRequest(accepts, requesterUid);
        if (!accepts)
            Tips.Show(StrUtil.GetStr("对局继续"));
    }
}
