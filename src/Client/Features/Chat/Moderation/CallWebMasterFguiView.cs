using proto.gm;

namespace Mochuan.Client.Features.Chat;

/// <summary>Calls a game master to the running game. <see cref="GMService"/> closes it when the outcome is known.</summary>
/// <param name="silenceOpponent">Runs after a complaint about abuse.</param>
public sealed class CallWebMasterFguiView(Action silenceOpponent) : FGUIWindowBaseView
{
    static readonly ComplaintAiType[] Reasons = [ComplaintAiType.ComplaintAiType_Judge, ComplaintAiType.ComplaintAiType_Curse];

    Choice reason = null!;

    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://Setting/CallNetwork";

    protected override void Bind(Template root)
    {
        Layer.AnswersToEnter = false;
        reason = new Choice(root.Child<StackPanel>("reasons"), () => { });
        root.OnClick("cancle", Close);
        root.OnClick("sure", Call);
    }

    void Call()
    {
        var sure = Root.Child<Button>("sure");
        sure.IsEnabled = false;
        GMsvrCommand.UserComplaintAiRequest(Reasons[reason.Page]);
        if (Reasons[reason.Page] == ComplaintAiType.ComplaintAiType_Curse)
            silenceOpponent();
        Delay(ChannelMgr.OutOfTime, () =>
        {
            sure.IsEnabled = true;
            Tips.TellNoAnswer();
        });
    }
}
