namespace Mochuan.Client.Ui.Board;

/// <summary>What lies over the board while a move is made: the confirm button, the ripple and captured stones.</summary>
public abstract partial class ObjectBoard
{
    const double RippleSeconds = .5, PileAside = .32, PileAbove = 30;

    FlowPutStone? confirmButton;
    (int Row, int Col, double Start)? ripple;
    bool isBlackPileLeft;

    /// <summary>The confirm button was pressed over a point where a stone may be put.</summary>
    public event Action? Confirmed;

    /// <summary>Shows the confirm button over a point, or the sign that no stone may be put there.</summary>
    public void DrawLittleHandConfrim(int row, int col, bool canPut)
    {
        if (!kind.HasConfirmButton || !board.IsOnBoard(row, col))
            return;
        if (confirmButton is null)
        {
            confirmButton = new(() => Confirmed?.Invoke());
            Emptied += () => HideLittleHandConfirm();
        }
        confirmButton.Show(canPut, inwards: col == board.Lines - 1 ? -1 : col == 0 ? 1 : 0);
        AddOhterPieceCom(confirmButton, row, col);
    }

    /// <returns>0, or -1 when the button was never shown.</returns>
    public int HideLittleHandConfirm()
    {
        if (confirmButton is null)
            return -1;
        RemoveOhterPieceCom(confirmButton);
        return 0;
    }

    /// <summary>The stones that the user takes pile up on the left.</summary>
    public void SetTakenPiecePos(int selfColor) => isBlackPileLeft = selfColor == (int)StoneColor.SC_BLACK;

    /// <summary>Takes one stone of a capture off the board; a copy flies to the pile of the side that took it.</summary>
    /// <returns>0, or -1 for no stone of this board.</returns>
    public int EatPointAnmi(SetPiece piece, int takepieceCount, int currentSeq)
    {
        if (kind.LeastStonesThatFly is not { } least)
            return 0;
        if (!ShowPiece(piece.y, piece.x, (int)piece.side))
            return -1;
        HidePiece(piece.y, piece.x);
        var isLeft = isBlackPileLeft == (piece.side == StoneColor.SC_WHITE);
        if (takepieceCount >= least)
            Fly([piece], new(Bounds.Width * (.5 + (isLeft ? -PileAside : PileAside)), -PileAbove), currentSeq);
        return 0;
    }

    /// <summary>A ring spreads from a point and fades.</summary>
    public void ShowPieceWaterEffect(int row, int col)
    {
        if (!board.IsOnBoard(row, col) || Stage.GetIsCalm(this))
            return;
        ripple = (row, col, World.Current.Time);
        World.Current.Root.Run(RippleFrames());
    }

    public void HideWaterPieceEffect()
    {
        ripple = null;
        InvalidateVisual();
    }

    public override void Render(DrawingContext context)
    {
        base.Render(context);
        DrawFreeLines(context);
        if (ripple is not var (row, col, start))
            return;
        double spread = Math.Min(1, (World.Current.Time - start) / RippleSeconds), radius = Grid.Gap * (.5 + spread);
        var pen = new Pen(new SolidColorBrush(new Color(255, board.Skin.Line.Red, board.Skin.Line.Green, board.Skin.Line.Blue), 1 - spread), 2);
        context.DrawEllipse(null, pen, Grid.Place(row, col), radius, radius);
    }

    IEnumerator<Wait?> RippleFrames()
    {
        while (World.Current.Time < ripple?.Start + RippleSeconds)
        {
            InvalidateVisual();
            yield return Wait.Frame;
        }
        HideWaterPieceEffect();
    }
}
