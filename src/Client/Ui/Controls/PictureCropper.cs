using Avalonia.Platform;

namespace Mochuan.Client.Ui;

/// <summary>A picture under a square frame. Dragging or the arrow keys move it, the wheel or + and − zoom; it never leaves the frame.</summary>
public sealed class PictureCropper : Control
{
    const double Inset = 48, ZoomStep = 1.15, MostZoom = 12, KeyStep = 24;

    static readonly IBrush Shade = new SolidColorBrush(Colors.Black, .6).ToImmutable();

    SKBitmap? pixels;
    Bitmap? shown;
    Point? grip;

    public PictureCropper() => (ClipToBounds, Focusable) = (true, true);

    public bool HasPicture => pixels is not null;

    /// <summary>The picture may shrink until all of it is framed. Otherwise it always covers the frame.</summary>
    public bool AllowsMargins { get; set; }

    /// <summary>The framed square, in pixels of the picture.</summary>
    public Rect Framed { get; private set; }

    Rect Frame => new Rect(Bounds.Size).CenterRect(new Rect(0, 0, FrameSide, FrameSide));

    double FrameSide => Math.Max(1, Math.Min(Bounds.Width, Bounds.Height) - 2 * Inset);

    double Scale => FrameSide / Framed.Width;

    int ShorterSide => Math.Min(pixels!.Width, pixels.Height);

    /// <summary>Shows a picture file with its middle framed. False, and nothing changes, for a file that is no picture.</summary>
    public bool Load(string path)
    {
        if (PictureFile.Read(path) is not { } picture)
            return false;
        Clear();
        pixels = picture;
        shown = new Bitmap(
            PixelFormat.Bgra8888, AlphaFormat.Premul, picture.GetPixels(), new(picture.Width, picture.Height), new(96, 96), picture.RowBytes);
        Place(new((picture.Width - ShorterSide) / 2.0, (picture.Height - ShorterSide) / 2.0), ShorterSide);
        return true;
    }

    /// <summary>Frees the picture.</summary>
    public void Clear()
    {
        pixels?.Dispose();
        shown?.Dispose();
        (pixels, shown) = (null, null);
        InvalidateVisual();
    }

    /// <summary>The framed square at this size, cut from the picture itself.</summary>
    public SKBitmap Cut(int side)
    {
        using var image = SKImage.FromBitmap(pixels);
        return image.CutSquare(SKRect.Create((float)Framed.X, (float)Framed.Y, (float)Framed.Width, (float)Framed.Height), side);
    }

    public override void Render(DrawingContext context)
    {
        var all = new Rect(Bounds.Size);
        context.FillRectangle(Brushes.Transparent, all);
        if (shown is not null)
            context.DrawImage(shown, new Rect(shown.Size), new Rect(Frame.Position - Framed.Position * Scale, shown.Size * Scale));
        context.DrawGeometry(Shade, null, new CombinedGeometry(GeometryCombineMode.Exclude, new RectangleGeometry(all), new RectangleGeometry(Frame)));
        context.DrawRectangle(new Pen(Brushes.White, 2), Frame);
    }

    protected override void OnPointerPressed(PointerPressedEventArgs e) => grip = e.GetPosition(this);

    protected override void OnPointerReleased(PointerReleasedEventArgs e) => grip = null;

    protected override void OnPointerCaptureLost(PointerCaptureLostEventArgs e) => grip = null;

    protected override void OnPointerMoved(PointerEventArgs e)
    {
        if (grip is not { } held)
            return;
        grip = e.GetPosition(this);
        Move(grip.Value - held);
    }

    protected override void OnPointerWheelChanged(PointerWheelEventArgs e)
    {
        Zoom(e.Delta.Y, e.GetPosition(this));
        e.Handled = true;
    }

    protected override void OnKeyDown(KeyEventArgs e)
    {
        switch (e.Key)
        {
            case Key.Left or Key.Right:
                Move(new(e.Key == Key.Left ? -KeyStep : KeyStep, 0));
                break;
            case Key.Up or Key.Down:
                Move(new(0, e.Key == Key.Up ? -KeyStep : KeyStep));
                break;
            case Key.OemPlus or Key.Add or Key.OemMinus or Key.Subtract:
                Zoom(e.Key is Key.OemPlus or Key.Add ? 1 : -1, Frame.Center);
                break;
            default:
                return;
        }
        e.Handled = true;
    }

    void Move(Point step)
    {
        if (HasPicture)
            Place(Framed.Position - step / Scale, Framed.Width);
    }

    /// <summary>What lies under the pivot stays there.</summary>
    void Zoom(double steps, Point pivot)
    {
        if (!HasPicture)
            return;
        var widest = AllowsMargins ? Math.Max(pixels!.Width, pixels.Height) : ShorterSide;
        var side = Math.Clamp(Framed.Width / Math.Pow(ZoomStep, steps), ShorterSide / MostZoom, widest);
        Place(Framed.Position + (pivot - Frame.Position) / FrameSide * (Framed.Width - side), side);
    }

    void Place(Point corner, double side)
    {
        Framed = new(Within(corner.X, pixels!.Width - side), Within(corner.Y, pixels.Height - side), side, side);
        InvalidateVisual();

        // The room is negative where the frame is wider than the picture.
        static double Within(double place, double room) => Math.Clamp(place, Math.Min(0, room), Math.Max(0, room));
    }
}
