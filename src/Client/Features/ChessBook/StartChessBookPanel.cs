
namespace Mochuan.Client.Features.ChessBook;

/// <summary>The ways to bring a game from a real board into the client.</summary>
public sealed class StartChessBookPanel : SheetView
{
    protected override string TemplateAddress => "ui://ChessList/StartChessBookPanel";

    protected override void BindSheet(Template root)
    {
        root.OnClick("byHand", () => CloseAnd(Entrances.Open.Recorder));
        root.OnClick("byPhoto", () => CloseAnd(SceneBottomFunctionHandler.ShowPhotoRecoginition));
    }

    void CloseAnd(Action next)
    {
        Close();
        next();
    }
}
