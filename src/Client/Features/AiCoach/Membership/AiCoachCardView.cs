namespace Mochuan.Client.Features.AiCoach;

/// <summary>A small card from the coach with one button, such as for passes that were granted or are left.</summary>
public class AiCoachCardView(string title, string markup, string button, Action ok) : FGUIWindowBaseView
{
    const int StartCountdownSeconds = 3;

    /// <summary>For so long the button only counts down.</summary>
    int secondsToWait;

    /// <summary>The button does not close the card.</summary>
    protected virtual bool StaysOpen => false;

    protected override string TemplateAddress => "ui://AiCoach/AiCoachCard";

    /// <summary>Fetches the trial passes and shows them.</summary>
    /// <param name="wasAskedFor">The user pressed a button for them, and hears of a failure.</param>
    public static async void ObtainTrial(Component owner, Action obtained, bool wasAskedFor)
    {
        var question = AiCoachService.ObtainFreePrivilegeRequest(owner);
        if ((wasAskedFor ? await question : await question.Quietly()) is not { Reply: { } reply })
            return;
        obtained();
        Passes(reply.remain_count, StrUtil.GetStr("知道了"), () => { }).Open();
    }

    public static void ShowAiCoachFreeView(int? count, Action start)
    {
        var card = Passes(count, StrUtil.GetStr("开始体验"), start);
        card.secondsToWait = StartCountdownSeconds;
        card.Open();
    }

    public void Open() => AppUIManager.Inst.OpenFGUIByWindow(this);

    protected override void Bind(Template root)
    {
        root.Say("title1", title);
        root.Child<RichText>("title2").Markup = markup;
        root.OnClick("close", Back);
        root.OnClick("ok", () =>
        {
            if (!StaysOpen)
                Close();
            ok();
        });
        CountDown(root.Child<Button>("ok"), secondsToWait);
    }

    static AiCoachCardView Passes(int? count, string button, Action ok) =>
        new(StrUtil.GetStr("AI私教体验券"), StrUtil.GetStr("可免费体验{0}局", count ?? 0), button, ok);

    void CountDown(Button start, int seconds)
    {
        (start.IsEnabled, start.Content) = (seconds == 0, seconds == 0 ? button : $"{button} {StrUtil.GetStr("{0}s", seconds)}");
        if (seconds > 0)
            Delay(1, () => CountDown(start, seconds - 1));
    }
}
