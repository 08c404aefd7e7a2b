using System.Globalization;
using Mochuan.Client.Features.Play;
using proto.error;
using proto.game;

namespace Mochuan.Practice.Game;

/// <summary>Territory: the count that both players agree to, the count that ends a game, and estimates.</summary>
public sealed partial class GameRoom
{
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
        Ask(QuestionKind.CountedResult, seats[0], seats, GoGameMessageID.GC_CALCULATE_CONFIRM_NOTIFY, seconds => new CalculateConfirmNotify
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
        });
    }

    async Task CountAndEnd(ENGameEndReason reason)
    {
        if (await JudgePosition(reason) is not { } judgement)
            return;
        End(Match.Count(judgement, reason));
    }

    ErrorCode ForceCount(Seat seat)
    {
        if (CheckCounting() is var refusal and not ErrorCode.NEC_SUCCESS)
            return refusal;
        if (Match.ToMove != seat.Side || Match.Moves.Count < Match.Rule.force_calculate_hand_limit)
            return ErrorCode.NEC_CHECK_SYC_ERROR;
        CountAndEnd(ENGameEndReason.EER_FORCE_CALCULATE).Forget();
        return ErrorCode.NEC_SUCCESS;
    }

    async Task AskJudge(Seat seat)
    {
        var refusal = CheckCounting();
        var judgement = refusal == ErrorCode.NEC_SUCCESS ? await JudgePosition(ENGameEndReason.EER_AI_JUDGE) : null;
        if (judgement is { IsSettled: false })
            refusal = (ErrorCode)PlayErrors.NotPlayedOut;
        seat.Push(GoGameMessageID.GC_AI_JUDGE_REQUEST, new AiJudgeResponse { result = (int)refusal });
        if (judgement is { IsSettled: true })
            End(Match.Count(judgement, ENGameEndReason.EER_AI_JUDGE));
    }

    /// <summary>Clocks stand meanwhile. Null when the game has ended before the judge was done.</summary>
    async Task<Judgement?> JudgePosition(ENGameEndReason reason)
    {
        var match = beingJudged = Match;
        (judgedFor, isKept) = (reason, false);
        verdict = await judge.Of(match.Position(), match.Size, match.EndsWithTwoPasses);
        if (beingJudged == match)
            beingJudged = null;
        TellOfStandIn(verdict.IsByStandIn);
        return match == Match && IsRunning ? verdict : null;
    }

    /// <summary>Tells one player how a position stands, during the game and after it.</summary>
    async Task Estimate(Seat seat, JudgmentFormsRequest request)
    {
        var isPosition = decimal.TryParse(request.komi, NumberStyles.Float, CultureInfo.InvariantCulture, out var komi)
            && Judgement.IsPosition(request.status, request.board_size);
        seat.Push(GoGameMessageID.GC_JUDGMENT_FORMS_REQUEST, new JudgmentFormsResponse { result = isPosition ? 0 : PlayErrors.JudgeFailed });
        if (!isPosition)
            return;
        var size = request.board_size!.Value;
        var judgement = verdict is not null && verdict.Position == request.status ? verdict : await judge.Of(request.status!, size);
        TellOfStandIn(judgement.IsByStandIn);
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
