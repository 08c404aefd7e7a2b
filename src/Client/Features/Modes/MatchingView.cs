using Avalonia.Controls;
using Mochuan.Client.Features.Play;

namespace Mochuan.Client.Features.Modes;

/// <summary>Counts the seconds until an opponent is found. The game that begins then takes its place.</summary>
public sealed class MatchingView : EventViewSceneBase
{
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
        if (GameResultData.Inst.PlayTypeInfo is { } playType)
            ShowGameInfo(root, playType);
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

    static void ShowGameInfo(Template root, PlayTypeItem.PlayTypeInfo playType)
    {
        root.Child<TextBlock>("minute").Text = $"{playType.JuShi / 60}";
        root.Child<TextBlock>("second").Text = $"{playType.DuMiao}";
        root.Child<TextBlock>("timeoutnum").Text = $"{playType.OverTimeCount}";
        root.Child<TextBlock>("titles").Text = playType.CombatDes.Length > 0 ? playType.CombatDes : StrUtil.GetStr("{0}路对局", playType.BoardNum);
        root.Child<TextBlock>("playingType").Text = StrUtil.GetStr(GameResultData.Inst.PlayingType == GameType.GT_PROMOTION ? "升降级" : "友谊赛");
        if (AppData.Inst.currentPanel != FlyCutter.FlyCutterFields.Panel)
            return;
        root.Say("titles", StrUtil.GetStr("飞刀围棋"));
        root.Say("playingType", playType.TitleDes);
    }

    static void CancelMatchingBtnClick()
    {
        GameSvrMgrCommand.Inst.ReqExitMatching();
        LeaveForChoice();
    }

    static void LeaveForChoice()
    {
        GameSvrMgrService.Inst.WithdrawInvitation();
        AppUIManager.Inst.CreatSceneUI(SceneType.GameChoiceScene);
    }

    void StartCounting()
    {
        matchingTime = GameConfigMgr.Inst.NewQGWMatchingWaitingTime;
        isTimeOver = false;
        ShowTime();
    }

    void ShowTime() => matchingsecond.Text = $"{(int)matchingTime}";

    /// <summary>The server forgets the old request first, so that another one starts afresh.</summary>
    void OnTimeOver()
    {
        isTimeOver = true;
        GameSvrMgrCommand.Inst.ReqExitMatching();
        UIDialog.Show(StrUtil.GetStr("匹配超时，是否要重新匹配？"), UIDialog.UIDialogType.OKCANCEL, answer =>
        {
            if (answer == UIDialog.ClickType.OK && GameResultData.Inst.PlayTypeInfo is { } playType)
            {
                GameSvrMgrCommand.Inst.ReqAutoMatching(playType.SceneID);
                StartCounting();
            }
            else
            {
                LeaveForChoice();
            }
        })?.Dismissed = LeaveForChoice;
    }
}
