namespace Mochuan.Client.Ui;

/// <summary>Lets the user choose how a practice payment or face check ends.</summary>
public sealed class PracticeKitView(string title, string text, string success, Action<PracticeKitView, PracticeKitView.Answer> chosen)
    : FGUIWindowBaseView
{
    Panel buttons = null!;

    public enum Answer
    {
        Succeed,
        Cancel,
        Fail,
    }

    protected override string TemplateAddress => "ui://Alert/PracticeKit";

    public override void Back() => Choose(Answer.Cancel);

    /// <summary>The service did not answer.</summary>
    public void OfferAgain()
    {
        buttons.IsEnabled = true;
        Tips.TellNoAnswer();
    }

    protected override void Bind(Template root)
    {
        // A payment that failed leaves the focus on the order's button: two quick Enters must not order and pay.
        Layer.AnswersToEnter = false;
        buttons = root.Child<Grid>("buttons");
        root.Say("title", StrUtil.GetStr(title));
        root.Say("text", StrUtil.GetStr(text));
        root.Child<Button>("kitSucceed").Content = StrUtil.GetStr(success);
        root.OnClick("kitSucceed", () => Choose(Answer.Succeed));
        root.OnClick("kitCancel", Back);
        root.OnClick("kitFail", () => Choose(Answer.Fail));
    }

    void Choose(Answer answer)
    {
        if (!buttons.IsEnabled)
            return;
        buttons.IsEnabled = false;
        chosen(this, answer);
    }
}
