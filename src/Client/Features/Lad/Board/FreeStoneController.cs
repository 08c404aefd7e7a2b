namespace Mochuan.Client.Features.Lad;

/// <summary>Studying: stones go wherever the rules allow.</summary>
public sealed class FreeStoneController(BoardView view)
{
    /// <summary>The colour of the next stone.</summary>
    public StoneColor Color { get; set; } = StoneColor.SC_BLACK;

    /// <summary>The colour of all further stones; null lets the colours alternate.</summary>
    public StoneColor? OnlyColor { get; set; }

    public void FreeStone(int x, int y)
    {
        if (!view.Model.Room.EditPutStone(x, y, Color))
            return;
        Color = OnlyColor ?? ChessUtil.GetOpponentStone(Color);
        view.ShowMove();
    }
}
