namespace Mochuan.Practice.Records;

/// <summary>What a shared link shows in a browser: the game as it stands, or as it ended.</summary>
sealed class SharedGamePage(PracticeContext practice)
{
    public static void AddTo(PracticeContext practice)
    {
        practice.Web.AddHtml("/mochuannewshare", new SharedGamePage(practice).Write);
        practice.Web.AddPicture("/Public/Images/icon.png", _ => CardIcon());
    }

    static byte[] CardIcon()
    {
        using var icon = typeof(SharedGamePage).Assembly.GetManifestResourceStream("icon.png")!;
        var bytes = new byte[icon.Length];
        icon.ReadExactly(bytes);
        return bytes;
    }

    string Write(WebCall call)
    {
        var id = call.Number("chessid");
        var language = practice.Accounts.ByUid(call.Number("uid"))?.Language ?? call.Language;
        if (practice.PlayedGames.Find(id) is { } game)
        {
            var date = game.Ended.ToLocalTime().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
            var title = $"{RecordSummaries.Title(game, language)} · {language.Translate(UIHelper.ResultText(game.Winner))}";
            return Page(practice.Records.Names(game, language), date, title, game.Position, game.BoardSize);
        }
        if (practice.Games.Rooms.FirstOrDefault(room => room.IsRunning && room.Key.create_time == id) is { } room)
        {
            var (black, white) = (room.SeatOf(StoneColor.SC_BLACK).Account, room.SeatOf(StoneColor.SC_WHITE).Account);
            return Page((language.NameOf(black)!, language.NameOf(white)!), "", "对局进行中，刷新页面可看到最新局面。", room.Match.Position(), room.Match.Size);
        }
        return new Article("找不到这盘棋", "").Write(language);

        string Page((string Black, string White) names, string date, string text, string position, int size) =>
            new Article($"● {names.Black}　○ {names.White}", date, text).Write(language, BoardPhoto.AddressOf(position, size));
    }
}
