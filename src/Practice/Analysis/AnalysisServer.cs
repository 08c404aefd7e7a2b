using LegacyQivwq;
using pos_judge_svr;
using proto;

namespace Mochuan.Practice.Analysis;

/// <summary>The analysis of single positions: candidates for any board, hints and chances in a running game, and what they cost.</summary>
sealed class AnalysisServer(PracticeContext practice)
{
    const int SecondsBetweenQueueChecks = 5;
    const int NoJudgementsLeft = (int)POS_ERR_CODE.NEC_ADVANCED_POS_JUDGE_COUNT_LIMIT;

    /// <summary>How often a player may ask for the chances in one game.</summary>
    public const int Judgements = 1, MemberJudgements = 3, PlatinumJudgements = 5;

    /// <summary>The analyses that are waited for, the oldest first.</summary>
    readonly List<Asked> queue = [];

    Recommendations Recommendations => practice.Recommendations;

    public static void AddTo(PracticeContext practice)
    {
        practice.Database.Define("judgements", "CREATE TABLE judgements (uid INTEGER, game INTEGER, used INTEGER, PRIMARY KEY (uid, game))");
        var analysis = new AnalysisServer(practice);
        var server = practice.Gateway.Server(Servers.POS_JUDGE_SVR);
        server.On<FetchOrlenAiCardRequest, FetchOrlenAiCardResponse>(POS_MSG_ID.MTID_FETCH_ORLEN_AI_CARD, analysis.Card);
        server.OnAsync<OrlenReplayRequest, OrlenReplayResponse>(POS_MSG_ID.MTID_ORLEN_REPLAY, analysis.Candidates);
        server.On<OrlenReplayCancelRequest, OrlenReplayCancelResponse>(POS_MSG_ID.MTID_ORLEN_REPLAY_CANCEL, analysis.Cancel);
        server.On<OrlenReplayStatusRequest, OrlenReplayStatusResponse>(POS_MSG_ID.MTID_ORLEN_REPLAY_STATUS, analysis.Place);
        server.On<NewFetchOrlenTimesRequest, NewFetchOrlenTimesResponse>(POS_MSG_ID.MTID_NEW_ORLEN_FETCH_TIMES, analysis.Times);
        server.On<GetAdvancedPosJudgeCountRequest, GetAdvancedPosJudgeCountResponse>(POS_MSG_ID.MTID_GET_ADVANCED_POS_JUDGE_COUNT, analysis.JudgementCount);
        server.OnAsync<AdvancedPosJudgeRequest, AdvancedPosJudgeResponse>(POS_MSG_ID.MTID_ADVANCED_POS_JUDGE, analysis.Chances);
        practice.TransitLink.Messages.On<ConfigReq, ConfigResp>(MsgTypeID.MTID_CS_GETCONFIG, MsgTypeID.MTID_SC_GETCONFIG, analysis.Configuration);
    }

    /// <summary>A page asks for it when it opens a board, and names itself if that is a new one.</summary>
    FetchOrlenAiCardResponse Card(Session from, FetchOrlenAiCardRequest request)
    {
        var board = Recommendations.BoardOn(request.scene);
        if (request.scene is > (int)SceneType.ST_UNKOWN)
            Recommendations.BeginBoard(from.Uid, board);
        return new()
        {
            result = 0,
            card_count = Recommendations.Left(from.Uid, board),
            score_count = practice.AiPoints(from.Uid),
            consume_score = AiPrices.Pack,
            convert_card = AiPrices.PackSize,
            orlen_replay_score = AiPrices.Review,
            orlen_report_score = AiPrices.Report,
        };
    }

    ConfigResp Configuration(Session from, ConfigReq request)
    {
        var left = Recommendations.Left(from.Uid, Recommendations.NoRecord);
        var reply = new ConfigResp
        {
            errcode = 0,
            recommend_freq = SecondsBetweenQueueChecks,
            score = practice.AiPoints(from.Uid),
            man_lefttimes = left,
            man_usedtimes = AiPrices.PackSize - left,
        };
        reply.explains.AddRange(AiRules.Reviews(practice.Accounts[from.Uid].Language));
        return reply;
    }

    NewFetchOrlenTimesResponse Times(Session from, NewFetchOrlenTimesRequest request) => new()
    {
        result = 0,
        rec_lefttimes = Recommendations.Left(from.Uid, request.chessbook_id ?? 0),
        rec_usetimes = Recommendations.Used(from.Uid, request.chessbook_id ?? 0),
        score_count = practice.AiPoints(from.Uid),
    };

    /// <summary>Points are taken only with the answer.</summary>
    public async Task<Func<OrlenReplayResponse>> Candidates(Session from, OrlenReplayRequest request)
    {
        var uid = from.Uid;
        // A made-up id must not bring a free pack.
        var record = request.replay_chessbook_id is { } id && (RunningGame(uid) == id || practice.PlayedGames.Find(id) is not null)
            ? id
            : Recommendations.BoardOn(request.scene);
        if (GameLine.Read(request.sgf) is not { } position || practice.Games.PlaysAgainstOthers(uid))
            return Refuse(AiAnswers.BadPosition);
        if (!Recommendations.CanUse(uid, record))
            return Refuse(AiAnswers.TooFewPoints);

        var asked = new Asked(uid, request.sgf);
        queue.Add(asked);
        var work = practice.Analyst.Judge(position);
        var isInTime = await practice.IsInTime(Task.WhenAny(work, asked.GivenUp.Task));
        if (!queue.Remove(asked))
            return () => new() { result = (int)POS_ERR_CODE.NEC_ORLEN_REPLAY_HAS_CANCEL };
        if (!isInTime)
            return Refuse(AiAnswers.TooSlow);
        if (await work is not { Candidates: var candidates })
            return Refuse(AiAnswers.NoEngine);
        return () =>
        {
            // That nothing is left to play costs nothing.
            if (candidates.Count > 0 && !Recommendations.TryUse(uid, record))
                return Refuse(AiAnswers.TooFewPoints)();

            var reply = new OrlenReplayResponse { result = 0, orlen = candidates.ToMessage(request.rec_type), score_count = practice.AiPoints(uid) };
            var (left, used) = (Recommendations.Left(uid, record), Recommendations.Used(uid, record));
            if (record <= Recommendations.NoRecord)
                reply.card_count = left;
            else
                (reply.replay_chessbook_id, reply.replay_remaining_times, reply.replay_used_times) = (record, left, used);
            return reply;
        };

        Func<OrlenReplayResponse> Refuse(int code) => () => new() { result = code, result_str = practice.Explain(uid, code) };
    }

    OrlenReplayCancelResponse Cancel(Session from, OrlenReplayCancelRequest request)
    {
        foreach (var asked in queue.FindAll(asked => asked.Uid == from.Uid && asked.Position == request.sgf))
        {
            queue.Remove(asked);
            asked.GivenUp.SetResult();
        }
        return new() { result = 0, uid = from.Uid, card_count = Recommendations.Left(from.Uid, Recommendations.NoRecord), score_count = practice.AiPoints(from.Uid) };
    }

    OrlenReplayStatusResponse Place(Session from, OrlenReplayStatusRequest request) =>
        new() { result = 0, rank = Math.Max(0, queue.FindIndex(asked => asked.Uid == from.Uid && asked.Position == request.sgf)) };

    GetAdvancedPosJudgeCountResponse JudgementCount(Session from, GetAdvancedPosJudgeCountRequest request) => new()
    {
        result = 0,
        left_use_count = JudgementsLeft(from.Uid),
        is_use = JudgementsUsed(from.Uid) > 0,
        chess_or_gold_vip_default_count = MemberJudgements,
        white_gold_vip_default_count = PlatinumJudgements,
    };

    /// <summary>Judges the game that the user really plays, whatever position the request names.</summary>
    async Task<Func<AdvancedPosJudgeResponse>> Chances(Session from, AdvancedPosJudgeRequest request)
    {
        var (uid, game) = (from.Uid, RunningGame(from.Uid));
        if (practice.Games.Find(uid) is not { IsRunning: true, Match: { IsCaptureGame: false } match })
            return Refuse(AiAnswers.BadPosition);
        if (JudgementsLeft(uid) <= 0)
            return Refuse(NoJudgementsLeft);

        var work = practice.Analyst.Judge(GameLine.Of(match));
        if (!await practice.IsInTime(work))
            return Refuse(AiAnswers.TooSlow);
        if (await work is not { Standing: var standing })
            return Refuse(AiAnswers.NoEngine);
        return () =>
        {
            // Another request may have used the last one during the wait.
            if (JudgementsLeft(uid) <= 0)
                return Refuse(NoJudgementsLeft)();
            practice.Database.Run($"INSERT INTO judgements VALUES ({uid}, {game}, 1) ON CONFLICT DO UPDATE SET used = used + 1");
            var words = standing.IsClose ? "双方形势接近" : standing.BlackLead > 0 ? "黑领先约{0}子" : "白领先约{0}子";
            return new()
            {
                result = 0,
                black_win = (int)Math.Round(standing.BlackRate * 100),
                pos_judge_desc = practice.Translate(uid, words, practice.Accounts[uid].Language.Lead(Math.Abs(standing.BlackLead))),
                left_use_count = JudgementsLeft(uid),
            };
        };

        static Func<AdvancedPosJudgeResponse> Refuse(int code) => () => new() { result = code };
    }

    int JudgementsLeft(long uid)
    {
        var allowed = practice.Memberships.Rank(uid) switch { MemberTier.Platinum => PlatinumJudgements, MemberTier.None => Judgements, _ => MemberJudgements };
        return Math.Max(0, allowed - JudgementsUsed(uid));
    }

    int JudgementsUsed(long uid) => (int)practice.Database.Number($"SELECT used FROM judgements WHERE uid = {uid} AND game = {RunningGame(uid)}");

    /// <summary>The id that the user's game will have as a record; 0 without a game.</summary>
    long RunningGame(long uid) => practice.Games.Find(uid)?.Key.create_time ?? 0;

    sealed class Asked(long uid, string position)
    {
        public long Uid => uid;

        public string Position => position;

        public TaskCompletionSource GivenUp { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);
    }
}
