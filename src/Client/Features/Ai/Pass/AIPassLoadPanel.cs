namespace Mochuan.Client.Features.Ai;

/// <summary>Stands while a run of the AI pass begins. One that costs points says so for a second first, in which the user may leave.</summary>
public sealed class AIPassLoadPanel(int cost) : FGUIWindowBaseView
{
    protected override string TemplateAddress => "ui://AIPass/AIPassLoad";

    public override bool allowDuplicate => false;

    protected override void Bind(Template root)
    {
        root.OnClick("back", Close);
        var tips = root.Child<TextBlock>("loadtips");
        (tips.IsVisible, tips.Text) = (cost > 0, StrUtil.GetStr("本次闯关消耗{0}澄弈积分", cost));
        Delay(cost > 0 ? 1 : 0, async () =>
        {
            if (!await AiPassController.Inst.StartAIPass(this))
                Close();
        });
    }
}
