using proto.ai_coach_svr;
using GoGameMessageID = proto.game.GoGameMessageID;

namespace Mochuan.Practice.Coach;

/// <summary>Tells a pupil after each move what the game's curve says.</summary>
sealed class LiveCoach(PracticeContext practice, MessageServer server)
{
    const int Fault = 1, Run = 100, Praise = 110, MovesInARun = 3;
    const int Peak = 10;

    /// <summary>Until then only members see how a game between people stands. On a small board that would be too late.</summary>
    const int FirstHandOfATrial = 20;

    /// <summary>The AI waits for the coach to look at the pupil's move, and after a fault for the pupil to decide.</summary>
    const double SecondsToLook = 3, SecondsToDecide = 8;

    /// <summary>The least chances of each state, from the peak downwards. On a small board the komi gives one side up to 60 % of an even start.</summary>
    static readonly double[] States = [0.90, 0.75, 0.62, 0.38, 0.20];

    public static bool CanFollow(Match match) => !match.IsCaptureGame && !match.IsFlyCutter;

    public static GameLine LineOf(GameRoom room) => GameLine.Of(room.Match).WithoutPasses();

    public static int StateOf(double rate) => Peak + States.Count(least => rate < least);

    public void Watch(GameRoom room) => room.Announced += (id, _) =>
    {
        if (id == GoGameMessageID.GC_SET_PIECE_NOTIFY && room.IsRunning)
            foreach (var seat in room.Seats.Where(seat => seat.Session is not null && practice.Coach.Follows(seat.Uid, room.Id)))
                Tell(room, seat).Forget();
    };

    /// <summary>The first such request makes the coach follow the game.</summary>
    public async Task<FetchAiCoachLiveHandAnalysisResponse> Fetch(Session from, FetchAiCoachLiveHandAnalysisRequest request)
    {
        var reply = new FetchAiCoachLiveHandAnalysisResponse { result = 0, chess_id = request.chess_id, room_key = request.room_key };
        if (practice.Games.Find(from.Uid) is not { IsRunning: true } room || room.Id != request.chess_id || !CanFollow(room.Match)
            || !practice.Coach.TryFollow(from.Uid, room.Id, room.IsAgainstAi))
            return reply;
        var work = practice.Analyst.CurveOf(LineOf(room), Urgency.Asked);
        if (!await practice.IsInTime(work))
            reply.result = AiAnswers.TooSlow;
        else if (await work is { } curve)
            reply.hand_analysis.Add(Describe(room, room.SeatOf(from.Uid)!, curve));
        else
            reply.result = AiAnswers.NoEngine;
        return reply;
    }

    async Task Tell(GameRoom room, Seat seat)
    {
        var (match, stamp) = (room.Match, room.Match.Stamp);
        var holdsTheAi = room.IsAgainstAi && match.ToMove != seat.Side;
        if (holdsTheAi)
            room.HoldAi(SecondsToLook);
        var line = LineOf(room);
        await practice.Analyst.CurveOf(line, Urgency.Asked);
        // What looks like a mistake is looked at again before it is named.
        var settled = practice.Analyst.SettledCurveOf(line, Urgency.Asked);
        if (holdsTheAi && !settled.IsCompleted && match.Stamp == stamp)
            room.HoldAi(SecondsToLook);
        var curve = await settled;
        if (room.Match != match || !room.IsRunning)
            return;
        // A quick opponent has answered meanwhile: what the last move was worth still holds, how the game stands does not.
        var isLate = match.Stamp != stamp;
        var analysis = curve is null ? null : Describe(room, seat, curve);
        if (holdsTheAi && !isLate)
            room.HoldAi(analysis?.style_id == Fault ? SecondsToDecide : 0);
        if (analysis is null)
            return;
        if (!isLate)
            server.Push(seat.Uid, ClientMessageID.NOTIFY_AI_COACH_LIVE_HAND_ANALYSIS,
                new NotifyAiCoachLiveHandAnalysis { chess_id = room.Id, room_key = room.Key, hand_analysis = analysis });
        // Somebody has erred: it is worth while to have the position judged.
        if (analysis.style_id == Fault || analysis.opportunity_tip == 1)
            server.Push(seat.Uid, ClientMessageID.NOTIFY_DISPLAY_IMAGE, new NotifyDisplayImage { room_key = room.Key });
    }

    AiCoachLiveHandAnalysisInfo Describe(GameRoom room, Seat seat, Curve curve)
    {
        var hand = curve.Game.Moves.Count;
        var analysis = new AiCoachLiveHandAnalysisInfo
        {
            hand = hand,
            style_id = 0,
            move_color = (int)curve.Game.ToMove,
            cangwu_state = StateOf(curve.Standings[hand].Rate(seat.Side)),
        };
        if (!room.IsAgainstAi && hand < FirstHandOfATrial && room.Match.Size == BoardSize.BS_19 && !practice.Coach.IsMember(seat.Uid))
        {
            (analysis.cangwu_state, analysis.cangwu_locked) = (null, 1);
            analysis.cangwu_locked_desc = practice.Translate(seat.Uid, "体验券从第{0}手起显示形势", FirstHandOfATrial);
            return analysis;
        }
        // Nobody gets the next move told in a game against another player.
        if (room.IsAgainstAi)
            analysis.katago_top_moves.AddRange(curve.Candidates(hand).Select(candidate => new AiCoachKatagoMoveInfo
            {
                move = Name(candidate.Move),
                win_rate = (int)Math.Round(candidate.WinRate * 10000),
                score_lead = (int)Math.Round(candidate.Lead * 100),
                visits = candidate.Visits,
            }));
        if (hand > 0 && curve.Game.Moves[^1].Side == seat.Side)
            Judge(analysis, seat, curve);
        else if (hand > 0 && new JudgedMove(curve, hand - 1).IsFault)
            (analysis.opportunity_tip, analysis.tip) = (1, practice.Translate(seat.Uid, "对手失误了，机会来了"));
        if (practice.Coach.Claims.IsOffered(room, seat) && analysis.cangwu_state == Peak)
        {
            var refusal = practice.Coach.Claims.Refusal(room, seat);
            analysis.admit_win_button_state_desc = refusal;
            analysis.admit_win_button_state = (int)(refusal is null
                ? AiCoachAdmitWinButtonState.AI_COACH_ADMIT_WIN_BUTTON_ACTIVE
                : AiCoachAdmitWinButtonState.AI_COACH_ADMIT_WIN_BUTTON_DISABLED);
            analysis.admit_win_month_limit = practice.Coach.Claims.AMonth(seat.Uid);
        }
        return analysis;
    }

    void Judge(AiCoachLiveHandAnalysisInfo analysis, Seat seat, Curve curve)
    {
        var moves = Performance.Of(curve, seat.Side).Moves;
        var last = moves[^1];
        var run = moves.Reverse().TakeWhile(move => move.IsGood).Count();
        analysis.user_move = Name(curve.Game.Moves[^1]);
        analysis.ai_move = curve.Candidates(last.Index) is [var best, ..] ? Name(best.Move) : null;
        if (last.IsFault)
            (analysis.style_id, analysis.style_desc) = (Fault, practice.Translate(seat.Uid, "这手棋让胜率下降了{0}%", (int)Math.Round(last.RateLost * 100)));
        else if (run > 0 && run % MovesInARun == 0)
            (analysis.style_id, analysis.style_desc) = (Run, practice.Translate(seat.Uid, "连续{0}手好棋！", run));
        else if (last.IsGood && analysis.user_move == analysis.ai_move)
            (analysis.style_id, analysis.style_desc) = (Praise, practice.Translate(seat.Uid, "好棋，和我想的一样"));
    }

    /// <summary>The coach skips no letter and counts rows from the top.</summary>
    static string Name(Move move) => move.IsPass ? "pass" : $"{(char)('A' + move.X)}{move.Y + 1}";
}
