/*
 * Joins a tab strip and a paged list to a controller that it creates for itself. A tab click goes
 * to the controller, which calls back at once with the stored pages and again when an answer
 * arrives. A tab is known only by its index, so the types passed in must stand in the order of the
 * tabs.
 */
namespace Mochuan.Client.Features.ChessBook;

/// <summary>The tabs and the list of records, of the user's own screen or of another user's window.</summary>
public sealed class ChessListPanel(Template root, User user, ClickType[] types) : Component
{
    /// <summary>The wheel has to rest this long at the top before the list is reloaded.</summary>
    const double ScrollEndSeconds = 0.3;

    readonly PagedList list = root.Child<PagedList>("n33");
    Choice tabs = null!;
    DelayedCall? scrollEnd;

    public NewChessBookListController Controller { get; private set; } = null!;

    public double Offset { get => list.Offset; set => list.Offset = value; }

    public void TabClickHandler(ClickType type)
    {
        if (type == ClickType.Recorded && GameUrlConfigManager.Inst.JipuSwitch == 0)
            Tips.Show(StrUtil.GetStr("功能暂未开放，敬请期待"), countdownTime: 1.5);
        else
            Controller.SetType(type);
        // Runs after a refusal too: currentType has not changed then, so the strip goes back to
        // the tab whose list is still shown.
        tabs.Page = Array.IndexOf(types, Controller.currentType);
    }

    public void ShowFromTop(ChessList books)
    {
        // A list that was never fetched stays in this state until UpdateUI or ShowNoAnswer is
        // called.
        list.ShowLoading();
        if (books.IsLoaded)
            UpdateUI(books);
    }

    public void UpdateUI(ChessList books) => list.RefillRows(books.Books, ChessBookRow.Address, RenderListItem, books.HasMore);

    public void ShowNoAnswer() => list.ShowNoAnswer();

    protected override void OnCreated()
    {
        // Must come before the wiring below, which takes a method of this very instance.
        Controller = Object.Add(new NewChessBookListController(this, user));
        tabs = new Choice(root.Child<Panel>("tabList"), page => TabClickHandler(types[page]));
        list.MoreWanted += Controller.GetChessBookListByCurrentType;
        list.AddHandler(InputElement.PointerWheelChangedEvent, OnWheel, RoutingStrategies.Tunnel);
    }

    void OnWheel(object? sender, PointerWheelEventArgs wheel)
    {
        // Each turn of the wheel restarts the wait, so only the direction of the last one counts.
        scrollEnd?.Stop();
        scrollEnd = Delay(ScrollEndSeconds, () =>
        {
            if (wheel.Delta.Y > 0 && list.Offset == 0)
                Controller.Reload();
        });
    }

    void RenderListItem(Template row, PCChessBook book) =>
        ChessBookRow.Show(row, book, Controller.TypeLabel(book), Controller.IsOwner, () => Controller.Open(book));
}
