namespace Mochuan.Practice.FlyCutter;

/// <summary>Keeps the fly-cutter grades and results, which are apart from those of ordinary games.</summary>
public sealed class FlyCutterRecords
{
    /// <summary>A card leads up to the seventh grade, and is not for the ninth and above.</summary>
    const int HighestNewGrade = 7, LowestFixedGrade = 9;

    readonly Database database;

    public FlyCutterRecords(Database database)
    {
        this.database = database;
        database.Define("fly cutter", """
            CREATE TABLE fly_cutter_records (uid INTEGER PRIMARY KEY, grade INTEGER, recent TEXT,
                ranked_won INTEGER, ranked_lost INTEGER, ranked_drawn INTEGER, friendly_won INTEGER, friendly_lost INTEGER, friendly_drawn INTEGER);
            CREATE TABLE fly_cutter_players (game INTEGER, uid INTEGER, grade INTEGER, PRIMARY KEY (game, uid))
            """);
    }

    public FlyCutterRecord this[long uid] =>
        database.Query($"SELECT * FROM fly_cutter_records WHERE uid = {uid}", Read).FirstOrDefault() ?? new FlyCutterRecord(uid);

    public List<FlyCutterRecord> MostRankedWins(int count) =>
        database.Query($"SELECT * FROM fly_cutter_records WHERE ranked_won > 0 ORDER BY ranked_won DESC, uid LIMIT {count}", Read);

    public void Save(FlyCutterRecord record)
    {
        var (ranked, friendly) = (record.Ranked, record.Friendly);
        database.Run($"""
            REPLACE INTO fly_cutter_records VALUES ({record.Uid}, {record.Grade}, {record.Recent},
                {ranked.Won}, {ranked.Lost}, {ranked.Drawn}, {friendly.Won}, {friendly.Lost}, {friendly.Drawn})
            """);
    }

    /// <summary>The grade that a player had in a stored game; 0 for a game of another kind.</summary>
    public int GradeIn(PlayedGame game, long uid) => (int)database.Number($"SELECT grade FROM fly_cutter_players WHERE game = {game.Id} AND uid = {uid}");

    /// <summary>The winner of a game that was given up at once gains nothing by it.</summary>
    internal void Enter(PlayedGame game, IEnumerable<Account> players, bool isRanked)
    {
        foreach (var player in players)
        {
            var record = this[player.Uid];
            database.Run($"INSERT INTO fly_cutter_players VALUES ({game.Id}, {player.Uid}, {record.Grade})");
            bool? hasWon = game.WinnerUid == 0 ? null : game.WinnerUid == player.Uid;
            if (hasWon != true || !Stakes.IsTooShort(game))
                Save(record.After(hasWon, isRanked && !player.IsHouse));
        }
    }

    /// <summary>Carries out a grade card; false refuses it.</summary>
    internal bool SetGrade(long uid, int grade) =>
        grade is >= FlyCutterRecord.LowestGrade and <= HighestNewGrade && grade != this[uid].Grade && UseCard(uid, record => record with { Grade = grade, Recent = "" });

    /// <summary>Carries out a record card; false refuses it.</summary>
    internal bool Clear(long uid) => UseCard(uid, record => new FlyCutterRecord(uid) { Grade = record.Grade });

    internal JsonObject AddToProfile(PracticeContext practice, long uid, JsonObject profile)
    {
        var record = this[uid];
        var info = record.Describe(practice);
        profile["fly_cutter"] = new JsonObject
        {
            ["uid"] = uid,
            ["grade"] = info.grade,
            ["grade_desc"] = info.grade_desc,
            ["last_perf"] = info.last_perf,
            ["total_win"] = info.total_win,
            ["total_lost"] = info.total_lost,
            ["total_draw"] = info.total_draw,
            ["promotion_win"] = info.promotion_win,
            ["promotion_lost"] = info.promotion_lost,
            ["promotion_draw"] = info.promotion_draw,
            ["friendly_win"] = info.friendly_win,
            ["friendly_lost"] = info.friendly_lost,
            ["friendly_draw"] = info.friendly_draw,
        };
        // Nobody rises above the highest title or falls below the lowest.
        var rises = record.Grade < FlyCutterRecord.HighestGrade ? FlyCutterRecord.WinsToRise : 0;
        var falls = record.Grade > FlyCutterRecord.LowestGrade ? FlyCutterRecord.LossesToFall : 0;
        profile["fly_cutter_grade_up_down"] = new JsonObject
        {
            ["total"] = FlyCutterRecord.RecentGames,
            ["up1"] = rises,
            ["down1"] = falls,
        };
        profile["fly_cutter_up_down_condition"] = new JsonObject
        {
            ["upgrade1"] = UIHelper.GetUpDownNum(record.Recent, FlyCutterRecord.RecentGames, rises, '1'),
            ["downgrade1"] = UIHelper.GetUpDownNum(record.Recent, FlyCutterRecord.RecentGames, falls, '0'),
        };
        return profile;
    }

    static FlyCutterRecord Read(Row row) => new(row.Long("uid"))
    {
        Grade = row.Int("grade"),
        Recent = row.Text("recent"),
        Ranked = (row.Int("ranked_won"), row.Int("ranked_lost"), row.Int("ranked_drawn")),
        Friendly = (row.Int("friendly_won"), row.Int("friendly_lost"), row.Int("friendly_drawn")),
    };

    bool UseCard(long uid, Func<FlyCutterRecord, FlyCutterRecord> change)
    {
        if (this[uid] is not { Grade: < LowestFixedGrade } record || change(record) is var changed && changed == record)
            return false;
        Save(changed);
        return true;
    }
}
