/*
 * Offers black and white, and passes the chosen colour to the callback given by the opener.
 */
namespace Mochuan.Client.Features.Ai;

/// <summary>Asks who is to move, which a photo does not show.</summary>
public sealed class NextPieceColorView(Action<StoneColor> chosen) : FGUIWindowBaseView
{
    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://Photo/NextPieceColor";

    protected override void Bind(Template root)
    {
        root.OnClick("colorSelectClose", Back);
        root.OnClick("selectBlackBtn", () => Choose(StoneColor.SC_BLACK));
        root.OnClick("selectWhiteBtn", () => Choose(StoneColor.SC_WHITE));
    }

    void Choose(StoneColor color)
    {
        // Closed first, so that whatever the callback opens does not meet this window still
        // standing.
        Close();
        chosen(color);
    }
}
