using Avalonia.Animation.Easings;
using proto.broadcast;

namespace Mochuan.Client.Features.Live;

/// <summary>Slides the board aside for that of a neighbouring room, under the pointer or by itself.</summary>
/// <param name="changeRoom">Takes -1 for the room before, 1 for the room after.</param>
sealed class RoomSwipe(Template page, Action<int> changeRoom) : Component
{
    /// <summary>A shorter swipe changes nothing.</summary>
    const double SwipCheckGap = 50;

    /// <summary>The pointer may wander so far during a tap.</summary>
    const double TapSlack = 12;

    const double SlideSeconds = 0.5, GapBetweenBoards = 24;

    readonly Panel boards = page.Child<Panel>("Boards");
    readonly RezovEvBoard main = page.Child<RezovEvBoard>("MainBoard");
    readonly RezovEvBoard left = page.Child<RezovEvBoard>("leftBoard"), right = page.Child<RezovEvBoard>("rightBoard");
    RoomBriefInfo? before, after;
    double? grip;
    double offset;
    bool isSliding;

    public bool FollowsPointer { get; set; } = true;

    double Pitch => boards.Bounds.Width + GapBetweenBoards;

    public void SetNeighbours(RoomBriefInfo? before, RoomBriefInfo? after) => (this.before, this.after) = (before, after);

    /// <summary>Where there is no room in that direction, or none is given, the board slides back.</summary>
    public void ChangeRoomInfo(int direction)
    {
        if (isSliding)
            return;
        if ((direction < 0 ? before : after) is null)
            direction = 0;
        DrawNeighbours();
        Run(Slide(-direction * Pitch));
        if (direction != 0)
            changeRoom(direction);
    }

    protected override void OnCreated()
    {
        main.PointerPressed += OnPressed;
        main.PointerMoved += OnMoved;
        main.PointerCaptureLost += (_, _) => OnReleased();
    }

    void OnPressed(object? sender, PointerPressedEventArgs e)
    {
        if (!FollowsPointer || isSliding || !e.GetCurrentPoint(boards).Properties.IsLeftButtonPressed)
            return;
        grip = e.GetPosition(boards).X;
        DrawNeighbours();
    }

    void OnMoved(object? sender, PointerEventArgs e)
    {
        if (e.GetPosition(boards).X - grip is { } distance && (offset != 0 || Math.Abs(distance) > TapSlack))
            Place(distance);
    }

    /// <summary>A swipe to the right brings the room on the left.</summary>
    void OnReleased()
    {
        grip = null;
        if (offset != 0)
            ChangeRoomInfo(Math.Abs(offset) < SwipCheckGap ? 0 : -Math.Sign(offset));
    }

    void DrawNeighbours()
    {
        foreach (var (board, room) in new[] { (left, before), (right, after) })
        {
            board.Opacity = room is null ? 0 : 1;
            board.SetSkin(main.chessBoardSkin);
            board.SetSkin(main.chessStoneSkin);
            LiveRoomText.DrawBoard(board, room ?? new());
        }
    }

    IEnumerator<Wait?> Slide(double to)
    {
        var (from, start, ease) = (offset, World.Time, new CubicEaseOut());
        isSliding = true;
        while (World.Time < start + SlideSeconds)
        {
            Place(double.Lerp(from, to, ease.Ease((World.Time - start) / SlideSeconds)));
            yield return null;
        }
        isSliding = false;
        Place(0);
    }

    void Place(double x)
    {
        offset = x;
        // At rest nothing is clipped: the board's shadow reaches beyond it.
        boards.ClipToBounds = left.IsVisible = right.IsVisible = x != 0;
        left.RenderTransform = new TranslateTransform(x - Pitch, 0);
        main.RenderTransform = new TranslateTransform(x, 0);
        right.RenderTransform = new TranslateTransform(x + Pitch, 0);
    }
}
