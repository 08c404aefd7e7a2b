namespace Mochuan.Client.Features.Skins;

/// <summary>The skins as the settings offer them.</summary>
public sealed class SkinWindow(ChessBoardSkinType scene) : SheetView
{
    protected override string TemplateAddress => "ui://GoGame/SkinWindow";

    public static void Show(ChessBoardSkinType scene) => AppUIManager.Inst.OpenFGUIByWindow(new SkinWindow(scene));

    protected override void BindSheet(Template root)
    {
        var panel = root.Child<Template>("Skin");
        panel.OnClick("Colse", Back);
        Object.Add(new QivGameSkinView(panel, scene)).Open();
    }
}
