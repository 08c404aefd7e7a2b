using Avalonia.Controls;

namespace Mochuan.Client.Ui.Board;

/// <summary>Controls of others among the stones.</summary>
public partial class RezovEvBoard
{
    /// <summary>Centres an element on a point, or moves it there. The screen still owns it.</summary>
    public void AddOhterPieceCom(Control piece, int row, int col)
    {
        if (!pieces.ContainsKey(piece))
        {
            LogicalChildren.Add(piece);
            VisualChildren.Add(piece);
        }
        pieces[piece] = (row, col);
        InvalidateMeasure();
    }

    public void RemoveOhterPieceCom(Control piece)
    {
        pieces.Remove(piece);
        LogicalChildren.Remove(piece);
        VisualChildren.Remove(piece);
    }
}
