namespace Mochuan.Practice.Guess;

/// <summary>The users' stakes on games that are over, and the web page that lists them.</summary>
sealed class StakeHistory
{
    const string Page = "/mobile/myguess2/uid/";
    const int RowsAPage = 20, LastPage = 10_000, ComputerClient = 1;

    readonly PracticeContext practice;

    public StakeHistory(PracticeContext practice)
    {
        this.practice = practice;
        practice.Database.Define("stake history", """
            CREATE TABLE past_stakes (id INTEGER PRIMARY KEY, uid INTEGER, black INTEGER, white INTEGER, result INTEGER,
                on_black INTEGER, stage INTEGER, worth INTEGER, gain INTEGER, time INTEGER);
            CREATE INDEX past_stakes_of_user ON past_stakes (uid)
            """);
        practice.Web.Add(Page + "*", List);
    }

    public void Add(SupportPool pool)
    {
        var outcome = pool.Winner switch { StoneColor.SC_BLACK => ResultType.BlackWin, StoneColor.SC_WHITE => ResultType.WhiteWin, _ => ResultType.Tie };
        foreach (var taken in pool.Stakes.Where(taken => !practice.Accounts[taken.Uid].IsHouse))
        {
            var result = pool.IsReturned(taken) ? ResultType.Tie : outcome;
            var gain = result == ResultType.Tie ? 0 : pool.Won(taken) - taken.Stake.Worth;
            practice.Database.Run($"""
                INSERT INTO past_stakes VALUES (NULL, {taken.Uid}, {pool.Player(StoneColor.SC_BLACK)}, {pool.Player(StoneColor.SC_WHITE)}, {result},
                    {taken.Side == StoneColor.SC_BLACK}, {taken.Stage}, {taken.Stake.Worth}, {gain}, {taken.Time})
                """);
        }
    }

    /// <summary>The path goes on with "uid,seconds,signature/p/page". Pages count from 1.</summary>
    JsonNode? List(WebCall call)
    {
        if (call.Path[Page.Length..].Split(',', '/') is not [var user, var seconds, var signature, "p", var number]
            || signature != FileMD5Helper.OfText(user + seconds + ServiceSettings.Inst.Key("betHistory"))
            || !long.TryParse(user, CultureInfo.InvariantCulture, out var uid) || practice.Accounts.ByUid(uid) is not { } reader
            || !int.TryParse(number, CultureInfo.InvariantCulture, out var page) || page is < 1 or > LastPage)
            return null;
        return new JsonArray([.. practice.Database.Query(
            $"SELECT * FROM past_stakes WHERE uid = {uid} ORDER BY id DESC LIMIT {RowsAPage} OFFSET {(page - 1) * RowsAPage}",
            JsonNode (row) => new JsonObject
            {
                ["blackname"] = reader.Language.NameOf(practice.Accounts.ByUid(row.Long("black"))),
                ["whitename"] = reader.Language.NameOf(practice.Accounts.ByUid(row.Long("white"))),
                ["result"] = $"{row.Int("result")}",
                ["bet_black"] = row.Int("on_black"),
                ["betamount"] = row.Long("worth"),
                ["winamount"] = row.Long("gain"),
                ["stage"] = row.Int("stage"),
                ["client_type"] = ComputerClient,
                ["time"] = row.Time("time").ToUnixTimeSeconds(),
            })]);
    }
}
