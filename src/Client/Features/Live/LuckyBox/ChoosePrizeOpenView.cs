namespace Mochuan.Client.Features.Live;

/// <summary>Counts down to the draw and offers to go there. It can be silenced for the day.</summary>
public sealed class ChoosePrizeOpenView(int seconds) : FGUIWindowBaseView
{
    long endTime;

    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://LotterySupport/ChoosePrizeOpen";

    /// <summary>Both the key and the value of the preference that silences the prompt.</summary>
    static string Today => World.Current.Now.UtcDateTime.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    public static void Show(int seconds)
    {
        if (seconds > 0 && World.Current.Preferences.GetText(Today) != Today && !WindowManger.Inst.FindAll<FGUIWindowBaseView>().Any(window => window.IsTimed))
            AppUIManager.Inst.OpenFGUIByWindow(new ChoosePrizeOpenView(seconds));
    }

    protected override void Bind(Template root)
    {
        endTime = UtilityTools.GetUtcTimeStamp() + seconds;
        root.OnClick("close", Close);
        root.OnClick("select", () => World.Preferences.SetText(Today, root.Child<CheckBox>("select").IsChecked == true ? Today : ""));
        root.OnClick("all", () =>
        {
            Close();
            LotterySupportController.ShowLotterySupportView();
        });
        // It comes unasked: the Enter that was to end a chat line must not answer it.
        Layer.AnswersToEnter = !Layer.InterruptsKeys;
        CountDown();
        Repeat(1, 1, CountDown);
    }

    void CountDown()
    {
        var left = endTime - UtilityTools.GetUtcTimeStamp();
        Root.Say("countdownTxt", StrUtil.GetStr("{0}s", left));
        Root.Child<ProgressBar>("countProgress").Value = 100.0 * left / seconds;
        if (left < 1)
            Expire();
    }
}
