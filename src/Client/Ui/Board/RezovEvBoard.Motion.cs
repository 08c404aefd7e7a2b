using Avalonia.Animation.Easings;

namespace Mochuan.Client.Ui.Board;

/// <summary>What moves: the stone just placed and captured stones.</summary>
public partial class RezovEvBoard
{
    const double LandingSeconds = .09, SealSeconds = .12, FlightSeconds = .6, FlightDelay = .05;

    static readonly Easing Ease = new SplineEasing(.2, 0, 0, 1);

    readonly List<Flight> flights = [];

    /// <summary>What was drawn last, to find the stone that has been added since.</summary>
    BoardPicture? former;

    LandingPlace? landingPlace;

    /// <summary>How often the whole board was drawn.</summary>
    int drawings;

    double landedAt;
    bool isMoving;

    readonly record struct Flight(int Color, Point From, Point To, double Start)
    {
        public Point At(double time) => From + (To - From) * Ease.Ease(Math.Clamp((time - Start) / FlightSeconds, 0, 1));
    }

    /// <summary>Lets copies of captured stones fly to an element, one after the other. Their points are free at once.</summary>
    public void EatStone(IEnumerable<SetPiece>? taken, Visual? target)
    {
        if (taken is not null && target?.TranslatePoint(new Rect(target.Bounds.Size).Center, this) is { } to)
            Fly(taken, to);
    }

    /// <param name="taken">The stones.</param>
    /// <param name="to">Where they land, in units of the control.</param>
    /// <param name="turn">How many stones start before the first of these.</param>
    protected void Fly(IEnumerable<SetPiece> taken, Point to, int turn = 0)
    {
        if (Stage.GetIsCalm(this))
            return;
        var start = World.Current.Time + turn * FlightDelay;
        foreach (var stone in taken)
        {
            flights.Add(new((int)stone.side, Grid.Place(stone.y, stone.x), to, start));
            start += FlightDelay;
        }
        Advance();
        Move();
    }

    void LandNewStone()
    {
        if (board.IsSmall || former?.Lines != board.Lines || board.NewStone(former) is not var (row, col))
            return;
        // On a calm stage the stone has landed already, and only its seal fades in.
        var isCalm = Stage.GetIsCalm(this);
        board.Landing = (row, col, isCalm ? 1 : 0);
        landedAt = World.Current.Time - (isCalm ? LandingSeconds : 0);
        Move();
    }

    void Move()
    {
        if (isMoving)
            return;
        isMoving = true;
        World.Current.Root.Run(Frames());
    }

    IEnumerator<Wait?> Frames()
    {
        while (board.Landing is not null || flights.Count > 0)
        {
            yield return Wait.Frame;
            Advance();
        }
        isMoving = false;
    }

    void Advance()
    {
        var time = World.Current.Time;
        var isOnlyLanding = flights.Count == 0;
        flights.RemoveAll(flight => time >= flight.Start + FlightSeconds);
        board.Flying = flights.ConvertAll(flight => (flight.Color, (float)flight.At(time).X, (float)flight.At(time).Y));
        if (board.Landing is { } landing)
        {
            double passed = time - landedAt, stage = passed < LandingSeconds ? passed / LandingSeconds : 1 + (passed - LandingSeconds) / SealSeconds;
            board.Landing = stage < 2 ? landing with { Stage = (float)stage } : null;
            if (landingPlace is null)
                VisualChildren.Insert(0, landingPlace = new(this));
            landingPlace.Show(landing.Row, landing.Col);
        }
        if (!isOnlyLanding)
            InvalidateVisual();
    }

    /// <summary>Draws the landing stone's surroundings over the board. Without a graphics card the whole board takes too long to draw in every frame.</summary>
    sealed class LandingPlace : Control
    {
        /// <summary>In gaps, as far as the shadow of a stone in the air reaches.</summary>
        const double Reach = 1.25;

        readonly RezovEvBoard board;
        Rect place;

        public LandingPlace(RezovEvBoard board)
        {
            this.board = board;
            IsHitTestVisible = false;
        }

        public void Show(int row, int col)
        {
            place = new Rect(board.Grid.Place(row, col), default(Size)).Inflate(Reach * board.Gap);
            InvalidateVisual();
        }

        public override void Render(DrawingContext context)
        {
            var drawings = board.drawings;
            if (place.Width > 0)
                context.Custom(new Drawing(board, place, board.CopyToDraw(), () => drawings == board.drawings));
        }
    }
}
