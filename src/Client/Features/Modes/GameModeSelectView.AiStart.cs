using Mochuan.Client.Features.AiCoach;
using Mochuan.Client.Features.Play;
using proto.ai_svr;

namespace Mochuan.Client.Features.Modes;

/// <summary>The game against the AI: how many games the user has left, and the start.</summary>
public sealed partial class GameModeSelectView
{
    GetAgainstAiPrivilegeInfoResponse? againstAiPrivilegeInfo;
    AiStartButtonAction aiStartButtonAction;

    enum AiStartButtonAction
    {
        StartGame,
        OpenAiCoachVip,
        OpenChessVip,
    }

    /// <summary>A new membership changes what the start button offers, and so does a new day. The AI's server needs a moment to hear of it.</summary>
    public static void RefreshAgainstAiPrivilegeAfterPurchase() => UserSession.Current.Delay(0.5, () =>
    {
        if (SceneMgr.Inst.CurSceneName == SceneType.GameModeSelect && AppData.Inst.currentPanel == PanelAi)
            AiChessCommand.GetAgainstAiPrivilegeInfo();
    });

    void OnUserInfoRespone(object[] data) => RefreshAgainstAiPrivilegeAfterPurchase();

    void OnAgainstAiPrivilegeInfoResult(object[] data)
    {
        if (data is not [GetAgainstAiPrivilegeInfoResponse answer])
            return;
        if (answer.result == 0)
        {
            againstAiPrivilegeInfo = answer;
            if (answer.ai_coach_ai_game_trial_obtained != true)
                ObtainTrialOnce();
        }
        else
            Tips.Show(StrUtil.GetStr("请求异常，错误码：{0}", answer.result ?? -1));
        ShowStart();
    }

    void OnSuplusTimesResult(object[] data)
    {
        againstAiPrivilegeInfo?.count = (int)data[0];
        ShowStart();
    }

    void ShowStart()
    {
        var (action, caption, subtitle) = againstAiPrivilegeInfo is { } info ? StartOf(info) : (AiStartButtonAction.StartGame, "开始对局", "");
        aiStartButtonAction = action;
        var start = aiRule.Child<Button>("start");
        start.Content = StrUtil.GetStr(caption);
        aiRule.Child<RichText>("suplus").Markup = subtitle;
    }

    /// <summary>Members play without limit; for others the button offers a membership when no games are left.</summary>
    (AiStartButtonAction Action, string Caption, string Subtitle) StartOf(GetAgainstAiPrivilegeInfoResponse info)
    {
        var coupons = info.ai_coach_ai_game_trial_remain_count ?? 0;
        var games = info.count ?? 0;
        if (info.ai_coach_vip_deadline > UtilityTools.GetUtcTimeStamp())
            return Start(StrUtil.GetStr("已开通AI私教，可享无限次私教对局"));
        if (IsCoachOrAssistAiMode)
        {
            var hadTrial = info.ai_coach_ai_game_trial_obtained == true;
            if (coupons < 1)
                return (AiStartButtonAction.OpenAiCoachVip, "开通AI私教", hadTrial ? StrUtil.GetStr("体验券已用完") : "");
            return games < 1
                ? UsedUp(AiStartButtonAction.OpenAiCoachVip)
                : Start(StrUtil.GetStr("体验券剩余{0}局，{1}", coupons, RichText.Link(StrUtil.GetStr("开通AI私教不限次"))));
        }
        if (info.chess_vip == 1 || info.member_level > 0)
            return Start(StrUtil.GetStr("已开通会员，可享无限次普通人机对局"));
        return games < 1
            ? UsedUp(AiStartButtonAction.OpenChessVip)
            : Start(StrUtil.GetStr("今日人机对局剩余{0}局，{1}", games, RichText.Link(StrUtil.GetStr("开通会员解锁无限次对局"))));

        static (AiStartButtonAction, string, string) Start(string subtitle) => (AiStartButtonAction.StartGame, "开始对局", subtitle);

        static (AiStartButtonAction, string, string) UsedUp(AiStartButtonAction offer) =>
            (offer, "解锁无限次对局", StrUtil.GetStr("今日人机对局次数已用完"));
    }

    void StartHandler()
    {
        if (aiStartButtonAction != AiStartButtonAction.StartGame)
        {
            AiChessService.OpenMembership(aiStartButtonAction == AiStartButtonAction.OpenAiCoachVip);
            return;
        }
        // Nobody plays against a strength that he has not seen.
        if (Grades.Count == 0)
        {
            OnTypeChanged();
            return;
        }
        var saved = World.Preferences;
        saved.SetInt(PrefAiBoardSizeIndex, boardSize.Page);
        AiGameMode.Last = aiMode.Page;
        saved.SetInt(PrefAiChessType, chessType.Page);
        saved.SetInt(PrefAiChessColor, chessColor.Page);
        saved.SetInt(PrefAiHandicap, hanicap);
        AiChessCommand.PlayAgainstAiByGrade(selectGrade, BoardSizes[boardSize.Page], chessColor.Page, Handicap, Rule, IsSpecialType && Is19Board);
    }
}
