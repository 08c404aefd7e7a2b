namespace Mochuan.Client.Features.Lad;

/// <summary>The wait for a random battle.</summary>
public sealed class LADMatchView : BattleScreen
{
    const int SecondsBetweenPolls = 5, SecondsToDecide = 60;

    double matchingTimeLeft;
    bool isOverTime;

    public override string SceneName => SceneType.LADMatchScene;

    public override void OnEscapeKeyBack() => NewAlert.Confirm(StrUtil.GetStr("确定取消匹配吗？"), OnClickBackBtn);

    public void Reset()
    {
        var data = LADChoiceData.Inst;
        (isOverTime, matchingTimeLeft) = (false, data.LeftMathchTime);
        Root.Say("LADNum", $"{data.rule?.question_num}");
        Root.Say("TimePerQuestion", $"{data.rule?.each_time_s}");
        Root.Say("TotalNum", $"{data.rule?.max_player_count}");
        ShowWaitingTime();
    }

    /// <summary>The server knows nothing of the wait any more: it has started anew.</summary>
    public void AskAgain()
    {
        if (!isOverTime)
            LADSvrCommand.AutoMatchRequest(LADChoiceData.Inst.mCurSceneID);
    }

    protected override void Bind(Template root)
    {
        base.Bind(root);
        root.OnClick("CancelBtn", OnEscapeKeyBack);
        Repeat(SecondsBetweenPolls, SecondsBetweenPolls, () => LADSvrService.AskForStatus(this));
        Reset();
    }

    protected override void OnUpdate()
    {
        if (isOverTime)
            return;
        matchingTimeLeft -= World.DeltaTime;
        ShowWaitingTime();
        isOverTime = matchingTimeLeft < 0;
        if (isOverTime)
            NewAlert.ShowAlert(StrUtil.GetStr("匹配超时，是否要重新匹配？"), callBack: Decide, countdownTime: SecondsToDecide).Dismissed = OnClickBackBtn;
    }

    void Decide(BaseBox.EnumButtonClick answer)
    {
        if (answer != BaseBox.EnumButtonClick.OK)
        {
            OnClickBackBtn();
            return;
        }
        LADSvrCommand.AutoMatchRequest(LADChoiceData.Inst.mCurSceneID);
        Reset();
    }

    void OnClickBackBtn()
    {
        if (SceneMgr.Inst.CurrentScene != this)
            return;
        LADSvrCommand.CancelAutoMatchRequest();
        LADChoiceView.Open();
    }

    void ShowWaitingTime() => Root.Say("LeftWaitingTime", $"{(int)Math.Max(matchingTimeLeft, 0)}");
}
