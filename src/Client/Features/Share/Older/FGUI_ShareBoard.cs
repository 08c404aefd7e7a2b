namespace Mochuan.Client.Features.Share;

/// <summary>Puts a black stone on the share area of a study screen when that screen starts.</summary>
public sealed class FGUI_ShareBoard(Canvas ShareBoardRootHandle) : Component
{
    const double Place = 600;

    Control? piece;

    /// <summary>Takes the stone away again.</summary>
    public void DelayShowStonePiece()
    {
        if (piece is not null)
            ShareBoardRootHandle.Children.Remove(piece);
    }

    protected override void OnCreated() => this.Listen(eEventType.FGUI_SHAREBOARD_INIT_START, _ => DrawPiece());

    void DrawPiece()
    {
        piece = Template.Load("ui://tk07ndfu8wuh2u");
        piece.Name = "piece00";
        Canvas.SetLeft(piece, Place);
        Canvas.SetTop(piece, Place);
        ShareBoardRootHandle.Children.Add(piece);
    }
}
