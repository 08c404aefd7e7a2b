namespace Mochuan.Client.Ui;

/// <summary>A long list that builds only the rows in sight, asks for more near its end, and says why it is empty.</summary>
public sealed class PagedList : Panel, IAnswerPlace
{
    /// <summary>How far before the end the next page is asked for.</summary>
    const double Lead = 240;

    readonly ItemsControl rows = new() { Classes = { "long" } };
    readonly ListNotice notice = new(), foot = new() { Classes = { "foot" } };
    readonly ScrollViewer scroll;
    bool mayAsk;

    public PagedList()
    {
        scroll = new ScrollViewer { Content = new StackPanel { VerticalAlignment = VerticalAlignment.Top, Children = { rows, foot } } };
        Children.AddRange([scroll, notice]);
        notice.Retry += AskForMore;
        foot.Retry += AskForMore;
        scroll.LayoutUpdated += (_, _) => AskNearTheEnd();
    }

    /// <summary>
    /// The rows after those shown are wanted: the end is near, or the user tries again.
    /// It is not raised again before <see cref="ShowRows"/> or <see cref="ShowNoAnswer"/> has answered.
    /// </summary>
    public event Action? MoreWanted;

    /// <inheritdoc cref="ListNotice.EmptyText"/>
    public string EmptyText { set => notice.EmptyText = value; }

    public string EmptyIcon { set => notice.EmptyIcon = value; }

    /// <summary>Room around the rows, inside the scroll bar.</summary>
    public Thickness Padding { set => rows.Padding = value; }

    /// <summary>How far down the list is scrolled, for screens that come back to their place.</summary>
    public double Offset
    {
        get => scroll.Offset.Y;
        set
        {
            UpdateLayout();
            scroll.Offset = new Vector(0, value);
        }
    }

    /// <summary>How many rows stand side by side.</summary>
    public int Columns => (rows.ItemsPanelRoot as ColumnsPanel)?.Columns ?? 1;

    ListNotice Notice => rows.ItemCount == 0 ? notice : foot;

    /// <summary>Empties the list while its first page is on its way.</summary>
    public void ShowLoading()
    {
        mayAsk = false;
        rows.ItemsSource = null;
        scroll.Offset = default;
        foot.Clear();
        notice.ShowLoading();
    }

    /// <summary>Shows all rows that have come so far; the list stays where it is scrolled to.</summary>
    public void ShowRows<T>(IEnumerable<T> items, string address, Action<Template, T> show, bool hasMore = false)
    {
        rows.ShowRows(items, address, show);
        OnShown(hasMore);
    }

    /// <summary>The same by <see cref="Rows.RefillRows"/>, which says what the action must do.</summary>
    public void RefillRows<T>(IEnumerable<T> items, string address, Action<Template, T> show, bool hasMore = false)
    {
        rows.RefillRows(items, address, show);
        OnShown(hasMore);
    }

    public void ShowAsking()
    {
        mayAsk = false;
        Notice.ShowLoading();
    }

    /// <summary>Keeps the rows that are there and offers to try again.</summary>
    public void ShowNoAnswer()
    {
        mayAsk = false;
        Notice.ShowNoAnswer();
    }

    void OnShown(bool hasMore)
    {
        notice.ShowCount(rows.ItemCount);
        foot.Clear();
        mayAsk = hasMore;
        InvalidateArrange();
    }

    void AskNearTheEnd()
    {
        if (mayAsk && IsEffectivelyVisible && scroll.Viewport.Height > 0 && scroll.ScrollBarMaximum.Y - scroll.Offset.Y < Lead)
            AskForMore();
    }

    void AskForMore()
    {
        ShowAsking();
        MoreWanted?.Invoke();
    }
}
