using proto.error;
using proto.game;

namespace Mochuan.Practice.Game;

/// <summary>Territory: the count that both players agree to, the count that ends a game, and estimates.</summary>
public sealed partial class GameRoom
{
    const double SecondsBetweenAttempts = 1;
    const int FreeEstimates = 5, EstimatePrice = 100;

    Outcome? counted;

    /// <summary>A judge may still be busy with a game that was resigned meanwhile, when its players have begun another.</summary>
    Match? beingJudged;
    ENGameEndReason judgedFor;

    /// <summary>What the latest count went by. The end screen asks about the same position, and must show the same owners.</summary>
    Judgement? verdict;

    /// <summary>Both have agreed to count: they see the result and agree to that too.</summary>
    async Task ShowCount()
    {
        if (await JudgePosition(ENGameEndReason.EER_CALCULATE_END) is not { } judgement)
            return;
        var (black, white) = (Match.Captures(StoneColor.SC_BLACK), Match.Captures(StoneColor.SC_WHITE));
        counted = Match.Count(judgement, ENGameEndReason.EER_CALCULATE_END);
        Ask(QuestionKind.CountedResult, seats[0], new((seat, seconds) => Tell(seat, GoGameMessageID.GC_CALCULATE_CONFIRM_NOTIFY, new CalculateConfirmNotify
        {
            result = 0,
            type = CalculateProcessType.CPT_RESULT,
            timeout = seconds,
            calculate_result = Report(judgement, Match.Size, Match.Rule.komi ?? 0, black, white),
            china_position_judge = judgement.Owners,
            black_shuzi = judgement.BlackArea,
            win_color = (int)counted.Winner,
            win_count = counted.Points / 100f,
            room_key = Key,
        })), seats);
    }

    async Task CountAndEnd(ENGameEndReason reason)
    {
        if (await JudgePosition(reason) is not { } judgement)
            return;
        End(Match.Count(judgement, reason));
    }

    async Task ForceCount(Seat seat)
    {
        var isTooEarly = Match.ToMove != seat.Side || Match.Moves.Count < Match.Rule.force_calculate_hand_limit;
        var refusal = isTooEarly ? ErrorCode.NEC_CHECK_SYC_ERROR : await CheckCountFor(seat, ENGameEndReason.EER_FORCE_CALCULATE);
        seat.Push(GoGameMessageID.GC_FORCE_CALCULATE_REQUEST, new ForceCalculateResponse { result = (int)refusal });
        if (refusal == ErrorCode.NEC_SUCCESS)
            await CountAndEnd(ENGameEndReason.EER_FORCE_CALCULATE);
    }

    async Task AskJudge(Seat seat)
    {
        var refusal = Match.ToMove != seat.Side ? ErrorCode.NEC_CHECK_SYC_ERROR : await CheckCountFor(seat, ENGameEndReason.EER_AI_JUDGE);
        seat.Push(GoGameMessageID.GC_AI_JUDGE_REQUEST, new AiJudgeResponse { result = (int)refusal });
        if (refusal == ErrorCode.NEC_SUCCESS)
            await CountAndEnd(ENGameEndReason.EER_AI_JUDGE);
    }

    /// <summary>A count that the other player is not asked about must not take a game from him that he could still win.</summary>
    /// <remarks>The clocks stand while the judge looks, so each refusal uses up one of its calls.</remarks>
    async Task<ErrorCode> CheckCountFor(Seat asker, ENGameEndReason end)
    {
        if (CheckCounting() is var refusal and not ErrorCode.NEC_SUCCESS)
            return refusal;
        if (asker.JudgesLeft == 0)
            return (ErrorCode)PlayErrors.NoJudgesLeft;
        var match = beingJudged = Match;
        (judgedFor, isKept) = (end, false);
        refusal = (ErrorCode)await WhyNotOver(Other(asker));
        if (beingJudged == match)
            beingJudged = null;
        if (match != Match || !IsRunning)
            return ErrorCode.NEC_PLAYER_NOT_IN_GAME;
        if (refusal != ErrorCode.NEC_SUCCESS)
            asker.JudgesLeft--;
        return refusal;
    }

    /// <summary>0 when nothing is left to play but points of no worth, even if this player had the next move.</summary>
    internal async Task<int> WhyNotOver(Seat next)
    {
        var match = Match.WithTurnOf(next.Side);
        var judgement = await Judged(match);
        if (!judgement.IsSettled)
            return PlayErrors.NotPlayedOut;
        var move = await practice.House.Referee.Choose(match);
        var isOpen = move is { IsStone: true, Resigns: false } && judgement.Owners[Grid.Point(move.X, move.Y)] != Grid.Empty && await Gains(match, move);
        return isOpen ? PlayErrors.LifeUnclear : 0;
    }

    /// <summary>A threat that is answered changes nothing, and whoever loses could make one for ever.</summary>
    async Task<bool> Gains(Match match, Choice move)
    {
        var (side, before) = (match.ToMove, await Judged(match, isOver: true));
        if (!match.Play(side, move.X, move.Y))
            return false;
        var answer = await practice.House.Referee.Choose(match);
        if (!answer.IsStone || !match.Play(match.ToMove, answer.X, answer.Y))
            match.Pass(match.ToMove);
        var gained = (await Judged(match, isOver: true)).BlackArea - before.BlackArea;
        return (side == StoneColor.SC_BLACK ? gained : -gained) >= 1;
    }

    /// <summary>Every point has an owner, and nothing is left to play.</summary>
    internal async Task<bool> IsPlayedOut(Seat next) => (await Judged(Match)).Neutral == 0 && await WhyNotOver(next) == 0;

    /// <summary>Clocks stand meanwhile. Null when the game has ended before the judge was done.</summary>
    async Task<Judgement?> JudgePosition(ENGameEndReason reason)
    {
        var match = beingJudged = Match;
        (judgedFor, isKept) = (reason, false);
        verdict = await Judged(match, match.EndsWithTwoPasses);
        if (beingJudged == match)
            beingJudged = null;
        return match == Match && IsRunning ? verdict : null;
    }

    /// <summary>The engine fails when the service ends, too: the count waits for one that answers, perhaps the next service's.</summary>
    async Task<Judgement> Judged(Match match, bool isOver = false)
    {
        while (true)
        {
            var judgement = await judge.Of(match.Position(), match.Size, isOver);
            if (!judgement.IsGuess)
                return judgement;
            var pause = new TaskCompletionSource();
            practice.After(SecondsBetweenAttempts, pause.SetResult);
            await pause.Task;
        }
    }

    /// <summary>Tells one player how a position stands, during the game and after it.</summary>
    async Task Estimate(Seat seat, JudgmentFormsRequest request)
    {
        var isPosition = decimal.TryParse(request.komi, NumberStyles.Float, CultureInfo.InvariantCulture, out var komi)
            && Judgement.IsPosition(request.status, request.board_size);
        var answer = isPosition ? ChargeForEstimate(seat, request.status!) : new() { result = PlayErrors.JudgeFailed };
        seat.Push(GoGameMessageID.GC_JUDGMENT_FORMS_REQUEST, answer);
        if (answer.result != 0)
            return;
        var size = request.board_size!.Value;
        var judgement = verdict is not null && verdict.Position == request.status
            ? verdict
            : await judge.Of(request.status!, size, urgency: Urgency.Asked, toMove: (StoneColor)(request.cur_stone_color ?? 0));
        seat.Push(GoGameMessageID.GC_JUDGMENT_FORMS_RESULT_NOTIFY, new JudgmentFormsResultNotify
        {
            result = 0,
            // The client doubles the komi under every rule, but only area counting has it in stones.
            judge = Report(judgement, size, komi / (Match.CountsArea ? 1 : 2), request.black_capture ?? 0, request.white_capture ?? 0),
            china_position_judge = judgement.Owners,
            black_shuzi = judgement.BlackArea,
            room_key = Key,
        });
    }

    /// <summary>Against people only some positions of a game are judged for free. The player is told once, and then pays for each new one.</summary>
    JudgmentFormsResponse ChargeForEstimate(Seat seat, string position)
    {
        if (!IsRunning || IsAgainstAi || position == seat.EstimatedLast)
            return new() { result = 0 };
        isKept = false;
        if (seat.Estimates == FreeEstimates)
        {
            seat.Estimates++;
            return new() { result = (int)ErrorCode.NEC_GAME_SVR_POS_JUDGE_FREE_COUNT_EXCEED, max_free_count = FreeEstimates, cost_money = EstimatePrice };
        }
        if (seat.Estimates > FreeEstimates && !practice.Wallet.TryTake(seat.Uid, Asset.Coins, EstimatePrice, "形势判断"))
            return new() { result = (int)ErrorCode.NEC_FIELD_NEED_MONEY_NOT_ENOUGH };
        (seat.Estimates, seat.EstimatedLast) = (seat.Estimates + 1, position);
        return new() { result = 0 };
    }

    static CalculateHttpResponse Report(Judgement judgement, int size, decimal komi, int blackCaptures, int whiteCaptures) => new()
    {
        ret = 0,
        komi = komi.ToString("0.####", CultureInfo.InvariantCulture),
        black_points = judgement.BlackPoints.ToString(CultureInfo.InvariantCulture),
        white_points = judgement.WhitePoints.ToString(CultureInfo.InvariantCulture),
        black_capture = blackCaptures + judgement.WhiteDead,
        white_capture = whiteCaptures + judgement.BlackDead,
        board_size = size,
        judge_status = judgement.Owners,
    };
}
