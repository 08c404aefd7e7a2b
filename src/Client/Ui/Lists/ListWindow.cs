namespace Mochuan.Client.Ui;

/// <summary>
/// Says which rows of a long list the service is to send anew: those from a little above the ones in sight.
/// They are due from time to time, when the list is shown again, after a lost connection, and when the user has scrolled on.
/// </summary>
/// <param name="rowHeight">As the row's template has it.</param>
/// <param name="request">Takes the place of the first row wanted.</param>
public sealed class ListWindow(ScrollViewer scroll, ItemsControl rows, double rowHeight, double secondsBetween, Action<int> request) : Component
{
    const int RowsAbove = 10;
    const double SecondsAfterReconnect = 2;

    DelayedCall? timer;

    /// <summary>The first row in sight at the last request that scrolling has caused.</summary>
    int scrolledTo;

    int FirstInSight => (int)(Math.Max(0, scroll.Offset.Y - rows.Bounds.Y) / rowHeight) * (rows.ItemsPanelRoot is ColumnsPanel panel ? panel.Columns : 1);

    public void Refresh()
    {
        if (IsRunning)
            request(Math.Max(0, FirstInSight - RowsAbove));
    }

    protected override void OnCreated()
    {
        scroll.ScrollChanged += (_, _) => OnScrolled();
        this.Listen(eEventType.OnQGWChannelConnected, _ => RefreshAfter(SecondsAfterReconnect));
    }

    protected override void OnEnabled() => RefreshAfter(0);

    void RefreshAfter(double seconds)
    {
        timer?.Stop();
        timer = Repeat(seconds, secondsBetween, Refresh);
    }

    void OnScrolled()
    {
        if (Math.Abs(FirstInSight - scrolledTo) <= RowsAbove)
            return;
        scrolledTo = FirstInSight;
        Refresh();
    }
}
