namespace Mochuan.Client.Ui.Board;

/// <summary>Move numbers and territory can be hidden for a while without being forgotten.</summary>
public abstract partial class ObjectBoard
{
    readonly HashSet<(int Row, int Col)> hiddenNumbers = [];
    bool showsTerritory = true;

    public void ShowRoundNum(int row, int col)
    {
        hiddenNumbers.Remove((row, col));
        InvalidateVisual();
    }

    public void ShowLastPiceceRoundNum()
    {
        if (lastPiece is var (row, col))
            ShowRoundNum(row, col);
    }

    /// <summary>Until the number is shown again, or the board is redrawn.</summary>
    public void HideLastPieceRoundNum()
    {
        if (lastPiece is { } point)
            hiddenNumbers.Add(point);
        InvalidateVisual();
    }

    public void SetTrendPoint(bool value)
    {
        showsTerritory = value;
        InvalidateVisual();
    }

    private protected override BoardPicture CopyToDraw()
    {
        var shown = base.CopyToDraw();
        foreach (var (row, col) in hiddenNumbers)
            shown.Points[row, col].Number = "";
        if (!showsTerritory)
            foreach (var (row, col) in PointsOf(shown.Lines))
                shown.Points[row, col].Territory = 0;
        return shown;
    }
}
