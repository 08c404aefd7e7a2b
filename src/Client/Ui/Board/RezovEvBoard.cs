using Avalonia.Skia;
using proto.skin_svr;

namespace Mochuan.Client.Ui.Board;

/// <summary>The Go board of every screen. It shows what it is told and reports taps; it knows no game.</summary>
public partial class RezovEvBoard : Control
{
    /// <summary>The stone that the pointer carries on the player's own turn: 0 none, 1 black, 2 white.</summary>
    public static readonly StyledProperty<int> HoverColorProperty = AvaloniaProperty.Register<RezovEvBoard, int>(nameof(HoverColor));

    /// <summary>The number of the board that everybody has, and of one that is always slate.</summary>
    public const int UsualSkin = 1, SlateSkin = 4;

    private protected readonly BoardPicture board = new();

    static RezovEvBoard()
    {
        AffectsRender<RezovEvBoard>(HoverColorProperty, Stage.ScaleProperty);
        FocusableProperty.OverrideDefaultValue<RezovEvBoard>(true);
    }

    public enum BoardStyle
    {
        Rocky,
        Woody,
    }

    public int HoverColor
    {
        get => GetValue(HoverColorProperty);
        set => SetValue(HoverColorProperty, value);
    }

    /// <summary>By row and column: the pointer carries its stone only where this is true.</summary>
    public Func<int, int, bool> MayPlayAt { get; set; } = (_, _) => true;

    /// <summary>The skins in use, for whoever shows the same board elsewhere; null for the usual ones.</summary>
    public SkinInfo? chessBoardSkin { get; private set; }

    public SkinInfo? chessStoneSkin { get; private set; }

    /// <summary>The numbers of board, stones and lines, as share links carry them.</summary>
    public object?[] Look => [Material, board.StoneSkinNumber, chessBoardSkin?.app_line_type ?? 1];

    /// <summary>A thumbnail: plain wood without grain, edge and coordinates.</summary>
    protected bool IsSmall
    {
        get => board.IsSmall;
        init => board.IsSmall = value;
    }

    /// <summary>Empties the board for a redraw. Territory and markers stay until they are hidden.</summary>
    /// <param name="size">Number of lines.</param>
    /// <param name="style">Both look alike: the skin decides what the board is made of.</param>
    /// <param name="showCoordinate">Whether letters and numbers stand beside the lines.</param>
    public void InitBoard(int size, BoardStyle style, bool showCoordinate)
    {
        board.Lines = Math.Clamp(size, 2, BoardPicture.MostLines);
        board.HasCoordinates = showCoordinate && !board.IsSmall;
        ShowMaterial();
        HideAllStone();
        board.Forbidden = board.CrossLine = null;
        board.Countdown = null;
        if (pieces.Count > 0)
            InvalidateArrange();
        InvalidateVisual();
    }

    public void SetCoordinates(bool shown)
    {
        board.HasCoordinates = shown && !board.IsSmall;
        InvalidateVisual();
    }

    /// <summary>Sets the skin of the board or the stones; a missing record or one of another kind changes nothing.</summary>
    public void SetSkin(SkinInfo? skin)
    {
        switch ((SKIN_TYPE?)skin?.skin_type)
        {
            case SKIN_TYPE.SKIN_TYPE_CHESSBOARD:
                chessBoardSkin = skin;
                ShowMaterial();
                break;
            case SKIN_TYPE.SKIN_TYPE_PIECE:
                chessStoneSkin = skin;
                board.StoneSkinNumber = skin!.skin_id ?? StoneSkin.FirstNumber;
                break;
        }
        InvalidateVisual();
    }

    /// <summary>The usual board is wood or slate, as the settings say; a thumbnail only where it is the sample of that board.</summary>
    int Material => chessBoardSkin?.skin_id is { } chosen and not UsualSkin ? chosen
        : XmlSetting.Inst.m_ChessBoardStyle && (chessBoardSkin?.skin_id is not null || !board.IsSmall) ? SlateSkin
        : UsualSkin;

    void ShowMaterial()
    {
        board.Skin = BoardSkin.Numbered(Material).WithLines(chessBoardSkin?.app_line_type);
        InvalidateVisual();
    }

    void FollowSettings(object[] data) => ShowMaterial();

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        if (board.IsSmall)
            return;
        Msgs.Inst.Reg(eEventType.GAME_SETTING_IS_CHANGED, FollowSettings);
        ShowMaterial();
    }

    protected override void OnDetachedFromVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnDetachedFromVisualTree(e);
        Msgs.Inst.UnReg(eEventType.GAME_SETTING_IS_CHANGED, FollowSettings);
    }

    protected override Size MeasureOverride(Size availableSize)
    {
        var width = double.IsInfinity(availableSize.Width) ? BoardGrid.FullSize : availableSize.Width;
        return new(width, board.IsSmall ? width : BoardGrid.HeightOf(width));
    }

    public override void Render(DrawingContext context)
    {
        // Without a filled ground the pointer would meet only what lies behind the board.
        context.FillRectangle(Brushes.Transparent, new Rect(Bounds.Size));
        LandNewStone();
        board.HoverColor = HoverColor != 0 && board.Hover is { } hover && MayPlayAt(hover.Row, hover.Col) ? HoverColor : 0;
        var shown = CopyToDraw();
        var reach = new Rect(Bounds.Size).Inflate(board.IsSmall ? 0 : SlabArt.ShadowReach);
        foreach (var (_, x, y) in shown.Flying)
            reach = reach.Union(new Rect(x, y, 0, 0).Inflate(Gap));
        former = shown;
        drawings++;
        context.Custom(new Drawing(this, reach, shown));
    }

    /// <summary>Draws the pictures of an empty board at the size of the next screen with one: they take longer than the rest of that screen.</summary>
    public static void DrawAhead(Visual onStage)
    {
        var board = new RezovEvBoard();
        board.InitBoard(BoardPicture.MostLines, BoardStyle.Rocky, XmlSetting.Inst.m_AxisPlayerState);
        var (width, scale) = ((float)BoardPanel.SizeOfBoard(onStage).Width, (float)Stage.GetScale(onStage));
        var pictures = World.Current.Single<BoardPictures>();
        Task.Run(() =>
        {
            using var unseen = Surfaces.Create(1, 1);
            lock (pictures)
                new BoardPainter(unseen.Canvas, board.board, width, scale, pictures).Draw();
        }).Forget();
    }

    private protected virtual BoardPicture CopyToDraw() => board.Copy();

    /// <param name="control">The board.</param>
    /// <param name="reach">What is drawn, in its units.</param>
    /// <param name="board">What it shows.</param>
    /// <param name="isCurrent">For a part that is drawn over the whole: false once the whole has been drawn anew.</param>
    sealed class Drawing(Visual control, Rect reach, BoardPicture board, Func<bool>? isCurrent = null) : PixelDrawing(control, reach)
    {
        readonly float width = (float)control.Bounds.Width;

        protected override void Draw(SKCanvas canvas, float scale, BoardPictures pictures)
        {
            var painter = new BoardPainter(canvas, board, width, scale, pictures);
            if (isCurrent is null)
                painter.Draw();
            else if (isCurrent())
                painter.DrawPart((Bounds * scale).ToSKRect());
        }
    }
}
