using Mochuan.Client.App;
using Mochuan.Client.Features.ChessBook;
using Mochuan.Client.Features.Share;
using Mochuan.Client.Ui.Dialogs;

namespace Mochuan.Gallery;

/// <summary>The lists of records and the share window.</summary>
static class ChessBookSamples
{
    static readonly ChessBookPlayer Self = new(7, 22, "听松", "Tingsong", 86);

    static readonly ChessBookPlayer[] Opponents =
    [
        new(11, 22, "半山灯火", "Hillside", 86), new(12, 23, "松風", "Matsukaze", 81),
        new(13, 104, "云在青天水在瓶中月在松间", "CloudsInTheBlueSkyAbove", 86) { Occupation = 2 },
        new(14, 21, "石上清泉", "Spring", 86), new(15, 22, "한강물결", "Hangang", 82), new(16, 3, "一灯如豆", "Lamp", 86),
    ];

    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["records"] = () => ShowOwn(Books()),
        ["records-empty"] = () => ShowOwn([]),
        ["records-start"] = () => Open(new StartChessBookPanel()),
        ["records-other"] = () => Fill(
            Open(new OthersChessListView(new User { uid = 7, userName = "听松", englishname = "Tingsong", country = Self.Country })).Lists, Books()),
        ["records-reports"] = () =>
        {
            var rows = Books().Select(book => new ChessReportView.Row(book, IsReportReady: book._id > 1));
            Open(new ChessReportView(ChessReportType.FuPanPro)).RealyUpdateUI(rows, hasMore: false);
            // No service answers here.
            NewAlert.Hide();
        },
        ["share-link"] = () => ShareView.ShowLink(
            StrUtil.GetStr("【网棋棋谱】"), StrUtil.GetStr("升降级"), $"听松[{UIHelper.GetGradeString(22)}] VS 半山灯火[{UIHelper.GetGradeString(22)}]", "https://example.org"),
        ["share-picture"] = () => ShareView.ShowView(new(ShareViewSourceType.ScreenShot), _ => { }),
    };

    static List<PCChessBook> Books() =>
    [
        .. Opponents.Select((opponent, index) => new PCChessBook(index + 1, index % 2 == 1 ? Self : opponent, index % 2 == 1 ? opponent : Self)
        {
            _gameType = index < 3 ? PCChessBookType.SJJ : PCChessBookType.YYS,
            _date = $"2026-03-{14 - index} {16 - 2 * index:00}:15:00",
            boardsize = index == 2 ? 13 : 19,
            _winner = index == 3 ? 0 : 2,
            additionalrule = index == 3 ? 3 : 0,
        }),
    ];

    static void ShowOwn(List<PCChessBook> books)
    {
        UserInfoData.Inst.Self.uid = (uint)Self.Uid;
        ShareCountry();
        NewChessBookListView.ShowNewChessBookListView(null);
        Fill(((NewChessBookListView)SceneMgr.Inst.CurrentScene!).Lists, books);
    }

    static void Fill(ChessListPanel lists, List<PCChessBook> books)
    {
        var list = new ChessList();
        list.Take(ChessList.FirstPage, books, isFull: false);
        lists.UpdateUI(list);
    }

    static T Open<T>(T window) where T : FGUIWindowBaseView
    {
        ShareCountry();
        return Windows.Open(window);
    }

    /// <summary>Players of another country than the user's go by their English names.</summary>
    static void ShareCountry() => UserInfoData.Inst.Self.country = Self.Country;
}
