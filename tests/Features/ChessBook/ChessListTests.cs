using Mochuan.Client.Features.ChessBook;

namespace Mochuan.Tests.Features.ChessBook;

public sealed class ChessListTests
{
    [Fact]
    public void Pages_join_only_where_they_were_asked_for_and_an_empty_one_ends_the_list()
    {
        var list = new ChessList();
        list.Take(ChessList.FirstPage, Page(9, 8), isFull: true);
        list.Take(8, Page(7, 6), isFull: true);
        list.Take(8, Page(7, 6), isFull: true);
        list.Take(ChessList.FirstPage, Page(9, 8), isFull: true);
        Assert.Equal((4, true), (list.Books.Count, list.HasMore));

        list.Take(6, [], isFull: false);
        Assert.Equal((4, false), (list.Books.Count, list.HasMore));

        list.Take(ChessList.FirstPage, Page(10, 9), isFull: true);
        list.Take(6, Page(5), isFull: false);
        Assert.Equal((9, true), (list.LastId, list.HasMore));
    }

    [Fact]
    public void A_bad_date_is_shown_as_it_came_and_a_row_without_an_id_is_skipped()
    {
        Assert.Equal("yesterday", PCChessBook.ChangeChees(JsonFields.ReadJson("""{"chessid":"5","endtime":"yesterday"}"""))!.Day);
        Assert.Null(PCChessBook.ChangeChees(JsonFields.ReadJson("""{"chessid":"five"}""")));
    }

    [Fact]
    public void The_older_list_text_keeps_the_first_of_each_record()
    {
        var manager = new PCChessBookManager();
        string[] records = [Record(1, "first"), Record(1, "again"), "2[qivwq_game_detail]cut", Record(3, "third"), "", Record(4, "late")];
        manager.AddData($" [qivwq_qp]{string.Join("[qivwq_game_detail_list]", records)}[qivwq_end]");
        Assert.Equal(["first 甲 White", "third 甲 White"], manager.pcChessBookList.Select(book => $"{book._desc} {book.Black.Nickname} {book.White.Nickname}"));
        manager.otherChessBookList.AddRange(manager.pcChessBookList);
        manager.Reset();
        Assert.Equal((null, "third"), (manager.FindChessbookByid(3), manager.FindOtherChessbookByid(3)?._desc));

        static string Record(int id, string title) =>
            $"{id},7,18,甲,Black,86,8,19,乙,White,1,2,-1,1,90,,,1,,,2025-05-01,{title}".Replace(",", "[qivwq_game_detail]");
    }

    static List<PCChessBook> Page(params long[] ids) => [.. ids.Select(id => new PCChessBook(id, new(1, 0, "", "", 0), new(2, 0, "", "", 0)))];
}
