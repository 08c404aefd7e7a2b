/*
 * Filters the entries of a subclass by the typed text and asks the server for a name that matches
 * none. Typing, loads and search replies all end in Show, which draws the matches or the stored
 * answer, or else starts a delayed SearchServer. SearchServer stores what it learns in answer and
 * calls Show again, which then finds the name answered and does not ask twice.
 */
namespace Mochuan.Client.Features.Chat;

/// <summary>A list of people under a search field. Typing narrows the list; the server is asked only for a name that it does not hold.</summary>
public abstract class SearchableList<T, TReply>(PagedList list, TextBox search) : Component where T : class where TReply : class
{
    const double PauseSeconds = 0.4;

    DelayedCall? serverSearch;
    (string Name, T? Entry)? answer;

    protected PagedList List => list;

    protected abstract IEnumerable<T> Entries { get; }

    protected virtual bool HasMore => false;

    protected abstract string RowAddress { get; }

    protected abstract string EmptyText { get; }

    protected string Wanted => search.Text?.Trim() ?? "";

    protected abstract string NameOf(T entry);

    protected abstract void ShowRow(Template row, T entry);

    /// <summary>Asks for the entries after those that are there.</summary>
    protected abstract void AskForMore();

    protected abstract Question<TReply> Search(string name);

    /// <summary>Null when nobody was found.</summary>
    protected abstract T? Found(TReply reply);

    protected override void OnCreated()
    {
        search.PropertyChanged += (_, change) =>
        {
            if (change.Property == TextBox.TextProperty)
                Show();
        };
        list.MoreWanted += () =>
        {
            // With a name typed there is no next page to fetch, so the search is sent, here
            // without the pause.
            if (Wanted.Length > 0)
                SearchServer();
            else
                AskForMore();
        };
    }

    protected void Show()
    {
        // An empty search text is contained in every name, so all entries stay.
        var found = Entries.Where(entry => NameOf(entry).Contains(Wanted, StringComparison.OrdinalIgnoreCase)).ToList();
        // Each call ends the pending wait, so only a name that has stood for the whole pause is
        // sent.
        serverSearch?.Stop();
        if (found.Count == 0 && Wanted.Length > 0)
        {
            // An answer with a null Entry means that this name was asked for and nobody was found;
            // it falls through to the empty text.
            if (answer?.Name != Wanted)
            {
                list.ShowLoading();
                serverSearch = Delay(PauseSeconds, SearchServer);
                return;
            }
            if (answer?.Entry is { } entry)
                found.Add(entry);
        }
        list.EmptyText = Wanted.Length > 0 ? "没有找到这位棋友" : EmptyText;
        list.ShowRows(found, RowAddress, ShowRow, HasMore && Wanted.Length == 0);
    }

    async void SearchServer()
    {
        var name = Wanted;
        var reply = await Search(name).Quietly();
        // The text has changed during the wait, and that change has already run Show for the new
        // name.
        if (name != Wanted)
            return;
        if (reply.IsSilent)
        {
            // Silence is not stored in answer, so the same name can be asked for again.
            list.ShowNoAnswer();
            return;
        }
        answer = (name, reply.Reply is { } found ? Found(found) : null);
        Show();
    }
}
