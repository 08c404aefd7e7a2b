using System.Text.Json;
using System.Text.Json.Serialization;
using pos_judge_svr;

namespace Mochuan.Practice.Ai;

/// <summary>The playing-style test: measures a user's latest games, keeps the result and shows it to others.</summary>
sealed partial class StyleServer(PracticeContext practice)
{
    const int Games = 5, LeastMoves = 20;
    const int TooFewGames = (int)POS_ERR_CODE.NEC_QIFENG_CHESS_COUNT_5_ERROR, StillMeasuring = (int)POS_ERR_CODE.NEC_QIFENG_CHESS_TIMEOUT;
    const string River = "23557A", Ink = "1C2429";

    /// <summary>They are online; whoever comes back asks again.</summary>
    readonly HashSet<long> waiting = [];

    public static void AddTo(PracticeContext practice)
    {
        practice.Database.Define("styles", "CREATE TABLE styles (uid INTEGER PRIMARY KEY, measures TEXT, is_shared INTEGER)");
        var styles = new StyleServer(practice);
        var server = practice.Gateway.Server(Servers.POS_JUDGE_SVR);
        server.OnAsync<QiFengRequest, QiFengResponse>(POS_MSG_ID.MTID_QI_FENG, styles.Test);
        server.On<FetchQiFengRequest, FetchQiFengResponse>(POS_MSG_ID.MTID_FETCH_QI_FENG, styles.Fetch);
        server.On(POS_MSG_ID.MTID_QI_FENG_SHARE_REPORT, from =>
        {
            practice.Database.Run($"UPDATE styles SET is_shared = 1 WHERE uid = {from.Uid}");
            return new QiFengShareReportResponse { result = 0 };
        });
    }

    /// <summary>The picture of the medal that a shared result earns; empty without one.</summary>
    public static string MedalOf(PracticeContext practice, long uid) =>
        Stored(practice, uid) is ({ } measures, true) ? ModelPlayer.MostLike(measures.Scores).MedalAddress : "";

    static (StyleMeasures? Measures, bool IsShared) Stored(PracticeContext practice, long uid) => practice.Database
        .Query($"SELECT * FROM styles WHERE uid = {uid}", row =>
            (JsonSerializer.Deserialize(row.Text("measures"), StyleJson.Default.StyleMeasures), row.Bool("is_shared")))
        .FirstOrDefault();

    async Task<QiFengResponse> Test(Session from, QiFengRequest request)
    {
        var uid = from.Uid;
        var games = practice.PlayedGames.Select($"""
            SELECT * FROM games WHERE (black = {uid} OR white = {uid}) AND chess_rule != {ChessRule.CHIZI} AND move_count >= {LeastMoves}
            ORDER BY id DESC LIMIT {Games}
            """);
        if (games.Count < Games)
            return Refuse(TooFewGames, "需要{0}局{1}手以上的对局，你现在有{2}局", Games, LeastMoves, games.Count);

        var work = Task.WhenAll(games.Select(game => practice.Analyst.CurveOf(game.Line())));
        if (!await practice.IsInTime(work))
        {
            TellWhenDone(uid, work).Forget();
            return Refuse(StillMeasuring, "还在分析你的对局，请稍后再试");
        }
        var curves = (await work).OfType<Curve>().ToList();
        if (curves.Count < Games)
            return new() { result = AiAnswers.NoEngine, result_desc = practice.Explain(uid, AiAnswers.NoEngine) };

        var measures = StyleMeasures.Of([.. curves.Zip(games, (curve, game) => (curve, game.Black == uid ? StoneColor.SC_BLACK : StoneColor.SC_WHITE))]);
        var json = JsonSerializer.Serialize(measures, StyleJson.Default.StyleMeasures);
        practice.Database.Run($"INSERT INTO styles VALUES ({uid}, {json}, 0) ON CONFLICT DO UPDATE SET measures = excluded.measures");
        var isShared = Stored(practice, uid).IsShared;
        return new() { result = 0, data = DataOf(measures.Scores), mould = Mould(uid, measures), share_info = new() { is_share_mould = isShared } };

        QiFengResponse Refuse(int code, string why, params object[] figures) => new() { result = code, result_desc = practice.Translate(uid, why, figures) };
    }

    /// <summary>Once, however often the user has asked meanwhile.</summary>
    async Task TellWhenDone(long uid, Task work)
    {
        if (!waiting.Add(uid))
            return;
        await work;
        waiting.Remove(uid);
        practice.Gateway.Find(uid)?.Toast("对局已分析完，可以测试棋风了");
    }

    /// <summary>Others see a result once it has been shared.</summary>
    FetchQiFengResponse Fetch(Session from, FetchQiFengRequest request) =>
        Stored(practice, request.uid ?? 0) is ({ } measures, var isShared) && (isShared || request.uid == from.Uid)
            ? new()
            {
                result = 0,
                uid = request.uid,
                client_trans = request.client_trans,
                data = DataOf(measures.Scores),
                mould = Mould(from.Uid, measures),
                share_info = new() { is_share_mould = isShared },
            }
            : new() { result = TooFewGames, result_desc = practice.Translate(from.Uid, "这位棋友还没有公开棋风") };

    QiFengMouldInfo Mould(long reader, StyleMeasures measures)
    {
        var model = ModelPlayer.MostLike(measures.Scores);
        string[] findings =
        [
            practice.Translate(reader, "平均每手损失{0}子", practice.Accounts[reader].Language.Lead(Math.Round(measures.Loss, 1))),
            practice.Translate(reader, "{0}%的着手紧贴对方棋子，每百手提子{1}颗",
                Math.Round(measures.Contact * 100), Math.Round(measures.Captures * 100)),
            practice.Translate(reader, "落子平均在第{0}线", Math.Round(measures.Height, 1)),
        ];
        return new()
        {
            id = model.Id,
            name = practice.Translate(reader, model.Name),
            desc = practice.Translate(reader, model.Style),
            detail_desc = practice.Translate(reader, model.Description),
            style_desc = string.Join("\r\n", findings),
            data = DataOf(model.Scores),
            image = new()
            {
                leftCircleColor = River,
                rightCircleColor = Ink,
                showTargetPlayerBtnColor = Ink,
                targetPlayerAvatarUrl = $"ui://CommonRes/avatar_{model.Id}",
                medalUrl = model.MedalAddress,
                rewardmedalUrl = model.MedalAddress,
            },
        };
    }

    static QiFengData DataOf(double[] scores) => new()
    {
        buju = (float)scores[0],
        xupan = (float)scores[1],
        zhongpan = (float)scores[2],
        guanzi = (float)scores[3],
        liliang = (float)scores[4],
        panduan = (float)scores[5],
        avg = (float)scores.Average(),
    };

    [JsonSerializable(typeof(StyleMeasures))]
    [JsonSourceGenerationOptions(IgnoreReadOnlyProperties = true)]
    sealed partial class StyleJson : JsonSerializerContext;
}
