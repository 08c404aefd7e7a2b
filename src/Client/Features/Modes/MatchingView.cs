using Mochuan.Client.Features.Invitations;
using Mochuan.Client.Features.Play;
using Mochuan.Client.Features.Share;

namespace Mochuan.Client.Features.Modes;

/// <summary>Counts the seconds until an opponent is found, or an invited friend answers. The game that begins then takes its place.</summary>
public sealed class MatchingView : EventViewSceneBase
{
    const double SecondsBeforeSharing = 1.5, SecondsToOpenAnApp = 5;

    /// <summary>What the user waits for; null for a friend's answer.</summary>
    readonly PlayTypeItem.PlayTypeInfo? playType = GameResultData.Inst.PlayTypeInfo;

    TextBlock matchingsecond = null!;
    River river = null!;
    double matchingTime;
    bool isTimeOver;

    public override string SceneName => SceneType.MatchingScene;

    public override void OnEscapeKeyBack() => CancelMatchingBtnClick();

    protected override void Bind(Template root)
    {
        matchingsecond = root.Child<TextBlock>("matchingsecond");
        river = root.Child<River>("River");
        root.OnClick("backbtn", CancelMatchingBtnClick);
        root.OnClick("cancelmatching", CancelMatchingBtnClick);
        if (playType is null)
            ShowInvitation(root, InvitData.Inst);
        else
            ShowGameInfo(root, playType);
        this.Listen(eEventType.OnQueryGameSvrMgrLock, OnReconnected);
        StartCounting();
    }

    protected override void OnUpdate()
    {
        river.Drift(World.DeltaTime);
        if (isTimeOver)
            return;
        matchingTime -= World.DeltaTime;
        if (matchingTime < 0)
            OnTimeOver();
        else
            ShowTime();
    }

    static void ShowClock(Template root, int mainSeconds, int periodSeconds, int periods)
    {
        root.Say("minute", $"{mainSeconds / 60}");
        root.Say("second", $"{periodSeconds}");
        root.Say("timeoutnum", $"{periods}");
        root.Say("timeoutUnit", StringHelper.WithoutNumber("{0}次", periods));
    }

    void ShowInvitation(Template root, InvitData invitation)
    {
        var rule = invitation.Rule;
        ShowClock(root, rule.curtime, rule.curreadtime, rule.curLimit);
        root.Say("n17", StrUtil.GetStr("等待好友"));
        root.Say("titles", rule.IsFly ? rule.ModeText : StrUtil.GetStr("{0}路", rule.curRoad));
        root.Say("playingType", rule.PlayingTypeText);
        root.Child<Button>("cancelmatching").Content = StrUtil.GetStr("取消邀请");
        // The way back leads to where such games are offered, also for who has invited from elsewhere.
        AppData.Inst.currentPanel = rule.IsFly ? SceneBottomFunctionHandler.FlyCutterPanel : GameModeSelectView.PanelFriend;
        if (!invitation.bIsShare)
            return;
        root.Child<Button>("copyLink").IsVisible = !NativeUtilsWrapper.IsPhone;
        root.OnClick("copyLink", invitation.SendPlatInvt);
        if (NativeUtilsWrapper.IsPhone)
        {
            Tips.ShowWait(StrUtil.GetStr(invitation.InvitType == SharePlatform.PL ? "正在打开飞笺" : "正在打开YP"), SecondsToOpenAnApp);
            Delay(SecondsBeforeSharing, invitation.SendPlatInvt);
        }
        else
            // Whoever pastes at once must not paste the former link.
            invitation.SendPlatInvt();
    }

    static void ShowGameInfo(Template root, PlayTypeItem.PlayTypeInfo playType)
    {
        ShowClock(root, playType.JuShi, playType.DuMiao, playType.OverTimeCount);
        root.Say("titles", StringHelper.Either(playType.CombatDes, StrUtil.GetStr("{0}路对局", playType.BoardNum)));
        root.Say("playingType", StrUtil.GetStr(GameResultData.Inst.PlayingType == GameType.GT_PROMOTION ? "升降级" : "友谊赛"));
        if (!FlyCutter.FlyCutterFields.Has(playType))
            return;
        AppData.Inst.currentPanel = SceneBottomFunctionHandler.FlyCutterPanel;
        root.Say("titles", StrUtil.GetStr("飞刀围棋"));
        root.Say("playingType", playType.TitleDes);
    }

    void CancelMatchingBtnClick()
    {
        GameSvrMgrService.Inst.GiveUp();
        LeaveForChoice();
    }

    static void LeaveForChoice() => AppUIManager.Inst.CreatSceneUI(SceneType.GameChoiceScene);

    /// <summary>The server forgets a player whose line is lost. An invitation it keeps, unless that has ended meanwhile.</summary>
    /// <param name="held">0 when a game has been found meanwhile.</param>
    void OnReconnected(object[] held)
    {
        if (held is [0] || isTimeOver)
            return;
        if (playType is null)
        {
            GameSvrMgrService.Inst.CheckInvitation();
            return;
        }
        GameSvrMgrService.Inst.Match(playType.SceneID);
        StartCounting();
    }

    void StartCounting()
    {
        matchingTime = playType is null ? InviteRule.WaitingSeconds : GameConfigMgr.Inst.NewQGWMatchingWaitingTime;
        isTimeOver = false;
        ShowTime();
    }

    void ShowTime() => matchingsecond.Text = $"{(int)matchingTime}";

    /// <summary>The server forgets the old request first, so that another one starts afresh.</summary>
    void OnTimeOver()
    {
        isTimeOver = true;
        GameSvrMgrService.Inst.GiveUp();
        if (playType is null)
        {
            GameSvrMgrService.EndWait(StrUtil.GetStr(GameSvrMgrService.NotAccepted));
            return;
        }
        UIDialog.Show(StrUtil.GetStr("匹配超时，是否要重新匹配？"), UIDialog.UIDialogType.OKCANCEL, answer =>
        {
            if (answer == UIDialog.ClickType.OK)
            {
                GameModeSelectView.ProcessItemMatching(playType);
                StartCounting();
            }
            else
            {
                LeaveForChoice();
            }
        })?.Dismissed = LeaveForChoice;
    }
}
