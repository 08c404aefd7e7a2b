/*
 * Shows the rules with a button that starts a run through AiPassController.
 */
namespace Mochuan.Client.Features.Ai;

/// <summary>The rules of the AI pass, before the user's first run.</summary>
public sealed class AiPassRulePanel : FGUIWindowBaseView
{
    protected override string TemplateAddress => "ui://AIPass/AIPassRule";

    public override bool allowDuplicate => false;

    protected override void Bind(Template root)
    {
        root.OnClick("back", Close);
        root.OnClick("start", async () =>
        {
            var start = root.Child<Button>("start");
            // Disabled while the request runs, so a second click cannot begin another run; only a
            // failed start enables it again.
            start.IsEnabled = false;
            start.IsEnabled = !await AiPassController.Inst.StartAIPass(this);
        });
    }
}
