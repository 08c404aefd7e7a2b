using Mochuan.Client.Features.Ai;
using pos_judge_svr;
using SetPiece = Mochuan.Rules.Model.SetPiece;

namespace Mochuan.Client.Features.Play;

/// <summary>The AI's hint for the user's next move in the running game. A click on its mark plays the move.</summary>
public sealed class AiHint(Template screen, RezovEvBoard board, QivGameController game, KatagoModel known, AiCoachPanel coach) : Component
{
    const int ZhiZhaoQueueFallbackPollMaxTimes = 6;
    const double ZhiZhaoQueueFallbackPollInterval = 2;

    /// <summary>The position for which the hint is switched on; null while it is off.</summary>
    ReqKatagoParam? position;

    static long ChessId => (long)GameSvrMgr.Inst.Chess_id;

    Button Button => screen.Child<Button>("OrLenZhiZhaoBtn");

    /// <summary>Offers hints in this game, or not.</summary>
    public async void RefreshOrLenUI(bool isCanUseOrLen)
    {
        Button.IsVisible = isCanUseOrLen;
        if (isCanUseOrLen && ChessId > 0 && await KatagoCommand.RequestNewFetchOrlenTimes(this, ChessId).Quietly() is { Reply: { } times })
            ShowCounts(times.rec_lefttimes, times.score_count);
    }

    /// <summary>A hint ends with its position, and when the user begins to try moves.</summary>
    public void Draw()
    {
        if (position is not null && (game.Try.isTry || position.pieces != QivGameController.Position().pieces))
            position = null;
        Button.Classes.Set("on", position is not null);
        if (position is not null && known.GetKatagoByBranch(position.pieces, out _) is [var best, ..])
            board.ShowBoardFloatLayer([CandidateMarks.Mark(best.Point, (int)best.Point.side, best.Point)], BoardSize.BS_19, bindEvent: true);
    }

    protected override void OnCreated()
    {
        screen.OnClick("OrLenZhiZhaoBtn", OnClickOrLenZhiZhao);
        board.MarkTapped += mark =>
        {
            if (position is not null && mark.data is SetPiece move && game.PlayZhiZhaoPoint(move))
                position = null;
        };
    }

    void OnClickOrLenZhiZhao()
    {
        game.HideTrendView();
        if (position is not null)
            position = null;
        else if (!QivGameController.MayMove)
            Tips.Show(StrUtil.GetStr("自己落子时才可使用支招"), countdownTime: 1);
        else
        {
            game.OnClickEndTry();
            position = QivGameController.Position() with { qipuId = ChessId, chessbookType = ReqKatagoParam.RunningGame };
            if (known.GetKatagoByBranch(position.pieces, out _) is null)
                RequestOrlenReplayForZhiZhao(position);
        }
        game.RefreshBoard();
    }

    /// <summary>An answer for a position that has been left is kept, since a move may be taken back.</summary>
    async void RequestOrlenReplayForZhiZhao(ReqKatagoParam asked)
    {
        var wait = AiPrompts.ShowWait(this, asked);
        var answered = await KatagoCommand.RequestKatago(this, asked, KatagoData.OnePoint).Quietly();
        var (reply, isQueueFull) = (answered.Reply ?? answered.Refusal, answered.Code == (int)POS_ERR_CODE.NEC_KATAGO_RENJI_QUEUE_COUNT_LIMIT);
        var answer = isQueueFull ? await AwaitCoach(asked).For(this) : reply?.orlen;
        wait.Close();
        var candidates = KatagoData.From(answer, asked.boardsize).FindAll(candidate => asked.Allows(candidate.Point));
        known.Remember(asked.pieces, candidates, multi: false);
        ShowCounts(reply?.replay_remaining_times ?? reply?.card_count, reply?.score_count);
        if (candidates.Count == 0 && position == asked)
        {
            position = null;
            TellFailure(reply);
        }
        game.RefreshBoard();
    }

    /// <summary>While the AI's queue is full the coach's own choice stands in, as soon as it has one. Null when none comes.</summary>
    Task<OrlenResult?> AwaitCoach(ReqKatagoParam asked)
    {
        var answer = new TaskCompletionSource<OrlenResult?>();
        Poll(ZhiZhaoQueueFallbackPollMaxTimes);
        return answer.Task;

        void Poll(int left)
        {
            if (position != asked)
                answer.SetResult(null);
            else if (coach.BestMove() is var best && (best is not null || left == 0))
                answer.SetResult(best);
            else
                Delay(ZhiZhaoQueueFallbackPollInterval, () => Poll(left - 1));
        }
    }

    static void TellFailure(OrlenReplayResponse? reply)
    {
        if (reply is { result: 0 or null })
            Tips.Show(StrUtil.GetStr("当前局面无法澄弈支招"));
        else if (reply is { result: (int)POS_ERR_CODE.NEC_KATAGO_RENJI_QUEUE_COUNT_LIMIT })
            Tips.Show(StrUtil.GetStr("人机支招等待队列数量限制"));
        else
            AiPrompts.ReqKatagoError(reply?.result, reply?.result_str);
    }

    void ShowCounts(int? left, int? points)
    {
        if (left is { } count)
            screen.Child<Badge>("ZhiZhaoCount").Count = count;
        OrlenData.Inst.SetScore(points);
    }
}
