using Mochuan.Client.Features.Ai;

namespace Mochuan.Client.Features.Play;

/// <summary>The AI's word on the user's chances in the running game, which may be asked for a few times a game.</summary>
public sealed class AdvancedJudgement(Template screen) : Component
{
    /// <summary>The game that the counts and the judgement are about.</summary>
    string game = "";
    int memberCount;

    /// <summary>Null while nobody has said.</summary>
    int? leftCount;

    bool isWaiting, hasPointed;

    static string ChessId => GameSvrMgr.Inst.Chess_id.ToString(CultureInfo.InvariantCulture);

    Template Result => screen.Child<Template>("AnalysisResult");

    public bool IsShown => Result.IsVisible;

    public event Action? Showing;

    /// <summary>Offers the judgement in this game, or not.</summary>
    public async void SetAnalysis(bool isSupported)
    {
        if (game != ChessId)
        {
            Close();
            leftCount = null;
        }
        game = ChessId;
        screen.Child<Button>("Analysis").IsVisible = isSupported;
        if (!isSupported || await KatagoCommand.GetAdvancedPosJudgeCountRequest(this, ChessId).Quietly() is not { Reply: { } reply })
            return;
        memberCount = reply.white_gold_vip_default_count ?? 0;
        SetAnalysisCount(reply.left_use_count);
        if (!string.IsNullOrEmpty(reply.award_prompt))
            NewAlert.ShowAlert(reply.award_prompt, AlertType.Ok);
    }

    public void SetAnalysisInfo(int percent, string text)
    {
        Showing?.Invoke();
        Result.Say("WinChess", text);
        Result.Say("Chances", StrUtil.GetStr("我方胜率 {0}%", percent));
        Result.Child<ProgressBar>("Percentage").Value = percent;
        Result.IsVisible = true;
    }

    public void Close() => Result.IsVisible = false;

    /// <summary>Who has looked at the territory may want the AI's word, too. Its button lies in the second menu.</summary>
    public void PointOnce()
    {
        if (hasPointed || leftCount is not > 0 || !screen.Child<Button>("Analysis").IsVisible)
            return;
        hasPointed = true;
        Point();
    }

    protected override void OnCreated()
    {
        screen.OnClick("Analysis", OnClick);
        Result.OnClick("closeBtn", Close);
        var coach = AiCoach.AiCoachController.Inst;
        coach.ActionOnNotifyDisplayImage += PlayAnalysisTips;
        WhenDestroyed(() => coach.ActionOnNotifyDisplayImage -= PlayAnalysisTips);
    }

    /// <summary>The coach advises a judgement now.</summary>
    void PlayAnalysisTips(proto.ai_coach_svr.NotifyDisplayImage push)
    {
        if (leftCount > 0 && AiCoachPanel.IsThisRoom(push.room_key))
            Point();
    }

    /// <summary>The button's count stands on that of the menu, too, until the menu is opened.</summary>
    void Point()
    {
        screen.Child<Badge>("MoreCount").Count = leftCount ?? 0;
        screen.Stamp("MoreFace");
    }

    void OnClick()
    {
        if (IsShown)
            Close();
        else if (leftCount <= 0)
            NewAlert.ShowAlert(User.isAnyVip ? StrUtil.GetStr("该局局势分析次数已用完") : StrUtil.GetStr("vip享每局{0}次局势分析", memberCount), AlertType.Ok);
        else if (!isWaiting)
            Ask();
    }

    async void Ask()
    {
        isWaiting = true;
        var wait = StrUtil.GetStr("分析中");
        Tips.ShowWait(wait, ChannelMgr.OutOfTime);
        var (asked, hand) = (game, RoomManage.PlayRoomInst.GetChessData().setPiece.GetLastViewRound());
        var answer = await KatagoCommand.AdvancedPosJudgeRequest(this, QivGameController.Position(), hand, asked);
        isWaiting = false;
        Tips.Inst.Close(wait);
        if (answer.Reply is not { } reply || asked != game)
            return;
        var black = reply.black_win ?? 0;
        SetAnalysisInfo(QivGameController.GetSelfColor == StoneColor.SC_BLACK ? black : 100 - black, reply.pos_judge_desc ?? "");
        SetAnalysisCount(reply.left_use_count);
    }

    void SetAnalysisCount(int? count) => screen.Child<Badge>("AnalysisCount").Count = (leftCount = count ?? 0).Value;
}
