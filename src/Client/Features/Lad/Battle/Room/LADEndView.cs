using Mochuan.Client.Features.Share;
using proto.game_ldvs;
using proto.game_ldvs_record;

namespace Mochuan.Client.Features.Lad;

/// <summary>The ranking after a battle, and the offer of a rematch.</summary>
public sealed class LADEndView : BattleScreen
{
    bool continueState;
    int continueLeftTime;

    public override string SceneName => SceneType.LADEndScene;

    static ZadaruvQuestionData Data => ZadaruvQuestionData.Inst;

    public override void OnEscapeKeyBack()
    {
        ZadaruvQustionGameSvrCommand.ReportAgreeRestartRequest(this, false);
        ZadaruvQustionGameSvrCommand.ExitRoomRequest();
        LADChoiceView.Open();
    }

    protected override void Bind(Template root)
    {
        base.Bind(root);
        var (self, result) = (UserInfoData.Inst.Self, Data.Result);
        root.Say("MyName", $"{self.nickName} [{self.GRADE_UI_DISPLAY}]");
        root.Say("Level", Data.IsFriendBattle ? StrUtil.GetStr("( {0} )", LADInviteData.Inst.GetLevelString()) : StrUtil.GetStr("( 匹配场 )"));
        root.Say("Order", StrUtil.GetStr("第{0}名", result.rank ?? 0));
        root.SetGObjectVisble("CongratulationText", result.rank == 1);
        root.Child<IconText>("iconNum").Text = $"+{result.money_add}";
        root.SetGObjectVisble("iconNum", result.money_add > 0);
        root.OnClick("ContinueBtn", SwitchContinue);
        root.OnClick("MyQuesbank", () =>
        {
            ZadaruvQustionGameSvrCommand.ExitRoomRequest();
            ZadaruvQuestionBankTabListView.Open(ExerciseListType.TYPE_WRONG_EXERCISE);
        });
        root.OnClick("ShareBtn", () => ShareView.ShowView(
            new(ShareViewSourceType.ScreenShot),
            platform => ShareFoot.ShareCard(platform, "battle", root.Child<Panel>("picture"), root.Child<Template>("foot")).Forget()));
        this.Listen(eEventType.ZADARUV_QUESTION_GAMING_UPDATE_PLAYER_RANK_LIST, _ => ShowPlayers());
        this.Listen(eEventType.ZADARUV_QUESTION_GAMING_EXIT_ROOM, _ => OnRoomClosed());

        const double Beat = ZadaruvQustionGameSvrCommand.SecondsBetweenHeartBeats;
        Repeat(Beat, Beat, ZadaruvQustionGameSvrCommand.HeartBeatRequest);
        continueLeftTime = GameConfigMgr.Inst.LADContinueLimitTime;
        Repeat(1, 1, () =>
        {
            continueLeftTime--;
            ShowContinue();
        });
        ShowContinue();
        ShowPlayers();
    }

    async void SwitchContinue()
    {
        var agrees = !continueState;
        var answer = await ZadaruvQustionGameSvrCommand.ReportAgreeRestartRequest(this, agrees);
        if (answer.Reply is not null)
            continueState = agrees;
        else if (answer.Code == ZadaruvQustionGameSvrCommand.RoomClosed)
            OnRoomClosed();
        ShowContinue();
    }

    void ShowPlayers() => BattleRanking.Show(Root.Child<ItemsControl>("RankList"), Data.Result.player_status, isRunning: false);

    /// <summary>There is no rematch any more. The ranking stays for as long as the user reads it.</summary>
    void OnRoomClosed()
    {
        if (continueState)
            Tips.Show(StrUtil.GetStr("当前房间已关闭"));
        (continueState, continueLeftTime) = (false, 0);
        ShowContinue();
        Data.Result.player_status.ForEach(player => player.status = (int)PlayerStatusType.E_PST_AnswerOver);
        ShowPlayers();
    }

    void ShowContinue()
    {
        var button = Root.Child<Button>("ContinueBtn");
        button.IsEnabled = continueLeftTime > 0;
        var caption = StrUtil.GetStr(continueState && button.IsEnabled ? "取消准备" : "再来一局");
        button.Content = button.IsEnabled ? $"{caption} ({continueLeftTime})" : caption;
    }
}
