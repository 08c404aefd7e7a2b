using Mochuan.Client.Features.AiCoach;
using proto.ai_coach_svr;

namespace Mochuan.Client.Features.Play;

/// <summary>The coach's strip below the board of a running game: fetches the analyses, and hands them to the dog or to the flower.</summary>
public sealed class AiCoachPanel(Template strip, QivGameController game) : Component
{
    AiCoachAiGamePrivilegeView dog = null!;
    AiCoachFowerView flower = null!;
    int shownHand;
    RoomKey? room;

    /// <summary>The coach has something to say in a game against the AI, which then has hints too.</summary>
    public event Action? Joined;

    public AiCoachLiveHandAnalysisInfo? Latest { get; private set; }

    public GoAiCoachPKView Comparison { get; private set; } = null!;

    public static int Hand => RoomManage.PlayRoomInst.GetChessData().setPiece.GetLastViewRound();

    static bool IsHumanVsAI => RoomManage.PlayRoomInst.gameInfo.rule.IsHumanVsAI;

    public static bool IsThisRoom(RoomKey? room) => room is not null && GameSvrMgr.Inst.IsCurrentRoom(room);

    public void GameStart()
    {
        (Latest, shownHand) = (null, Hand);
        // A game that has only been fetched anew keeps its strip, or the chat below would jump.
        strip.IsVisible &= IsThisRoom(room);
        room = GameSvrMgr.Inst.GetRoomKey();
        strip.Pages("IsShowAiCoach").Page = IsHumanVsAI ? 1 : 2;
        Reset();
        if (!IsHumanVsAI)
            Comparison.GameStart();
        Fetch();
    }

    /// <summary>What was said of a move that has been taken back no longer holds.</summary>
    public void OnRoundChanged()
    {
        var before = shownHand;
        shownHand = Hand;
        if (shownHand < before && Latest is not null)
        {
            Reset();
            Fetch();
        }
        else if (shownHand > before && !IsHumanVsAI)
            Comparison.OnRoundChanged();
        else if (shownHand > before && !QivGameController.MayMove)
            dog.CloseOffer();
    }

    /// <summary>The coach's own choice in the present position, which stands in for a hint; null when it has none.</summary>
    public pos_judge_svr.OrlenResult? BestMove() =>
        Latest?.hand == Hand && Latest.katago_top_moves is [var best, ..] ? CoachMoves.ToResult(best, QivGameController.GetSelfColor) : null;

    public void Show(AiCoachLiveHandAnalysisInfo analysis)
    {
        var isFirst = Latest is null;
        Latest = analysis;
        strip.IsVisible = true;
        if (IsHumanVsAI)
            dog.ShowAnalysis(analysis);
        else
            flower.ApplyHumanHandAnalysis(analysis);
        if (isFirst && IsHumanVsAI)
            Joined?.Invoke();
    }

    protected override void OnCreated()
    {
        dog = Object.Add(new AiCoachAiGamePrivilegeView(strip));
        flower = new AiCoachFowerView(strip, game);
        Comparison = Object.Add(new GoAiCoachPKView(strip, Fetch));
        var coach = AiCoachController.Inst;
        coach.ActionOnNotifyAiCoachLiveHandAnalysis += OnPush;
        WhenDestroyed(() => coach.ActionOnNotifyAiCoachLiveHandAnalysis -= OnPush);
    }

    void Reset()
    {
        dog.ResetAfterUndo();
        flower.Reset();
    }

    void OnPush(NotifyAiCoachLiveHandAnalysis push)
    {
        if (IsThisRoom(push.room_key) && push.hand_analysis is { } analysis)
            Show(analysis);
    }

    /// <summary>Asking may cost a trial pass, so an ordinary game against the AI asks for members only.</summary>
    async void Fetch()
    {
        if (IsHumanVsAI && Latest is null && !AiGameMode.IsHelped && await AiCoachController.Inst.IsAiCoachVip().For(this) != true)
            return;
        var (hand, known) = (Hand, Latest);
        var answer = await AiCoachService.FetchAiCoachLiveHandAnalysisRequest(this, (long)GameSvrMgr.Inst.Chess_id, GameSvrMgr.Inst.GetRoomKey(), hand).Quietly();
        if (answer.Code == (int)pos_judge_svr.POS_ERR_CODE.NEC_KATAGO_QUERY_ERROR && IsHumanVsAI)
            Tips.Show(StrUtil.GetStr("引擎没有响应，无法分析"));
        else if (Latest == known && answer.Reply is { } reply && IsThisRoom(reply.room_key) && reply.hand_analysis.MaxBy(each => (each.hand == hand, each.hand)) is { } analysis)
            Show(analysis);
    }
}
