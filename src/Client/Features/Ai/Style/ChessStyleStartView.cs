namespace Mochuan.Client.Features.Ai;

/// <summary>Says what the playing-style test is, and starts it.</summary>
public sealed class ChessStyleStartView : FGUIWindowBaseView
{
    protected override string TemplateAddress => "ui://ChessStyle/ChessStyleStartView";

    public override bool allowDuplicate => false;

    protected override void Bind(Template root)
    {
        root.OnClick("chessClose", Close);
        root.OnClick("chessTest", () => AppUIManager.Inst.OpenFGUIByWindow(new ChessStyleProgressView()));
    }
}
