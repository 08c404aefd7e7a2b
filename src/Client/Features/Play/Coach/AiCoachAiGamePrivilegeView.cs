using Mochuan.Client.Features.AiCoach;
using proto.ai_coach_svr;

namespace Mochuan.Client.Features.Play;

/// <summary>The coach as a dog in a game against the AI. It shows how the game stands, praises, and offers to take a fault back.</summary>
public sealed class AiCoachAiGamePrivilegeView(Template strip) : Component
{
    const double DogRegretKeepSeconds = 8;

    static readonly string[] ModeNames = ["私教模式", "辅助模式", "普通模式"];

    AiCoachLiveHandAnalysisInfo? latest;
    double offerEnds;

    /// <summary>Of the fault that was offered last: each is offered once.</summary>
    (ulong Game, int? Hand, string? Move) offered;

    public void ShowAnalysis(AiCoachLiveHandAnalysisInfo analysis)
    {
        var isNewChance = analysis.opportunity_tip == 1 && latest?.opportunity_tip != 1;
        var isNewRun = IsRun(analysis) && analysis.hand != latest?.hand;
        var key = (GameSvrMgr.Inst.Chess_id, analysis.hand, analysis.user_move);
        var isNewFault = IsFault(analysis) && key != offered;
        latest = analysis;
        if (isNewFault)
            offered = key;
        if (isNewFault && AiGameMode.Last == AiGameMode.Coach && Words(analysis).Length > 0)
        {
            offerEnds = World.Time + DogRegretKeepSeconds;
            Show("mistake", Words(analysis), withOffer: true);
            strip.Stamp("Dog");
            Delay(DogRegretKeepSeconds, ShowLatest);
            return;
        }
        if (isNewFault)
            GameSvrCommand.AiGoOnRequest();
        if (isNewChance && AiGameMode.IsHelped && XmlSetting.Inst.m_CangwuAudio)
            ShareSounds.Inst.PlaySound(GameResPath.DogMusic);
        ShowLatest();
        if (isNewChance && AiGameMode.IsHelped || isNewRun && AiGameMode.Last == AiGameMode.Coach)
            strip.Stamp("Dog");
    }

    /// <summary>What was said of a move that is gone no longer holds, and the same fault may be made again.</summary>
    public void ResetAfterUndo()
    {
        (latest, offered) = (new() { cangwu_state = latest?.cangwu_state }, default);
        CloseOffer();
    }

    public void CloseOffer()
    {
        offerEnds = 0;
        ShowLatest();
    }

    protected override void OnCreated()
    {
        strip.OnClick("UndoImg", () => Decide(GameSvrCommand.UndoOneOrTwoRequest));
        strip.OnClick("ContinueImg", () => Decide(GameSvrCommand.AiGoOnRequest));
        strip.OnClick("AiCoachModeCom", () =>
        {
            AiGameMode.Last = (AiGameMode.Last + 1) % ModeNames.Length;
            ShowLatest();
        });
    }

    static string Words(AiCoachLiveHandAnalysisInfo analysis) => string.IsNullOrEmpty(analysis.style_desc) ? analysis.tip ?? "" : analysis.style_desc;

    // The kinds of remark by their numbers; 0 is none.
    static bool IsFault(AiCoachLiveHandAnalysisInfo analysis) => analysis.style_id is > 0 and (< 100 or >= 200);
    static bool IsRun(AiCoachLiveHandAnalysisInfo analysis) => analysis.style_id is >= 100 and <= 103;
    static bool IsOtherPraise(AiCoachLiveHandAnalysisInfo analysis) => analysis.style_id is > 103 and < 200;

    void Decide(Action request)
    {
        CloseOffer();
        request();
    }

    /// <summary>An open offer stays, whatever has arrived since.</summary>
    void ShowLatest()
    {
        if (World.Time < offerEnds)
            return;
        var (picture, state) = CoachText.State(latest?.cangwu_state);
        if (latest is null || !AiGameMode.IsHelped)
            Show("even", "");
        else if (IsRun(latest) && AiGameMode.Last == AiGameMode.Coach)
            Show("streak", Words(latest));
        else if (latest.opportunity_tip == 1)
            Show("chance", Words(latest));
        else
            Show(picture, IsOtherPraise(latest) ? Words(latest) : StrUtil.GetStr(state));
    }

    void Show(string face, string words, bool withOffer = false)
    {
        strip.Child<Picture>("dogHead").Address = $"ui://AiCoach/dog-{face}";
        strip.Say("style_desc", words);
        strip.SetGObjectVisble("Regret", withOffer);
        strip.SetGObjectVisble("AiCoachModeCom", !withOffer);
        strip.Child<Button>("AiCoachModeCom").Content = StrUtil.GetStr(ModeNames[AiGameMode.Last]);
    }
}
