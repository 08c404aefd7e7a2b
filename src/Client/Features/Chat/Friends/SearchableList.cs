using Avalonia.Controls;

namespace Mochuan.Client.Features.Chat;

/// <summary>A list of people under a search field. Typing narrows the list; the server is asked only for a name that it does not hold.</summary>
public abstract class SearchableList<T>(PagedList list, TextBox search) : Component where T : class
{
    const double PauseSeconds = 0.4;

    DelayedCall? serverSearch;
    (string Name, T Entry)? answer;

    protected PagedList List => list;

    protected abstract IEnumerable<T> Entries { get; }

    protected virtual bool HasMore => false;

    protected abstract string RowAddress { get; }

    protected abstract string EmptyText { get; }

    protected string Wanted => search.Text?.Trim() ?? "";

    protected abstract string NameOf(T entry);

    protected abstract void ShowRow(Template row, T entry);

    /// <summary>Null when nobody was found.</summary>
    protected abstract Task<T?> Search(string name);

    protected override void OnCreated() => search.PropertyChanged += (_, change) =>
    {
        if (change.Property == TextBox.TextProperty)
            Show();
    };

    protected void Show()
    {
        var found = Entries.Where(entry => NameOf(entry).Contains(Wanted, StringComparison.OrdinalIgnoreCase)).ToList();
        serverSearch?.Stop();
        if (found.Count == 0 && Wanted.Length > 0)
        {
            serverSearch = Delay(PauseSeconds, SearchServer);
            if (answer is var (name, entry) && name == Wanted)
                found.Add(entry);
        }
        list.EmptyText = Wanted.Length > 0 ? "没有找到这位棋友" : EmptyText;
        list.ShowRows(found, RowAddress, ShowRow, HasMore && Wanted.Length == 0);
    }

    async void SearchServer()
    {
        var name = Wanted;
        if (await Search(name).For(this) is not { } entry || name != Wanted)
            return;
        answer = (name, entry);
        list.ShowRows([entry], RowAddress, ShowRow);
    }
}
