namespace Mochuan.Client.Features.ChessBook;

/// <summary>The pages of one list of records that have come so far, newest first.</summary>
public sealed class ChessList
{
    public const int PAGECOUNT = 70;

    /// <summary>Stands for "no record yet" where a page is named by the record before it.</summary>
    public const long FirstPage = -1;

    public List<PCChessBook> Books { get; } = [];

    public bool IsLoaded { get; private set; }

    public bool HasMore { get; private set; }

    public long LastId => Books is [.., var last] ? last._id : FirstPage;

    /// <param name="lastId">What the page was asked for with. One that no longer follows the list is dropped.</param>
    /// <param name="isFull">The service sent a whole page, even if some rows could not be read.</param>
    public void Take(long lastId, List<PCChessBook> page, bool isFull)
    {
        if (lastId == FirstPage)
        {
            // Nothing is new: the later pages stay, and with them the user's place.
            if (isFull && Books.Count > page.Count && page.SequenceEqual(Books.Take(page.Count)))
                return;
            Books.Clear();
        }
        else if (lastId != LastId)
        {
            return;
        }
        Books.AddRange(page);
        (IsLoaded, HasMore) = (true, LastId != lastId && (isFull || lastId != FirstPage));
    }
}
