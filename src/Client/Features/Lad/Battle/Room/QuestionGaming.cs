using proto.game_ldvs;
using proto.game_skill;
using static proto.game_ldvs.AnswerResultType;

namespace Mochuan.Client.Features.Lad;

/// <summary>Drives the battle screen: one problem after another, with its clock, its outcome and the rest that follows.</summary>
public sealed class QuestionGaming(QustionGamingView view, ZadaruvQuestionPutStoneCtrl putStone) : Component
{
    const double SecondsToSeeMistake = 0.6, SecondsForCard = 1, SecondsOfLastToast = 2, SecondsToReconnect = 1;
    const int SpokenSeconds = 9;

    AnswerResultType outcome;
    double leftTime;
    int secondShown;
    bool isOver;

    /// <summary>What ends the present rest or card; there is one at a time.</summary>
    DelayedCall? next;
    DelayedCall? connectFailed;

    public ZadaruvQuestionPutStoneCtrl PutStone => putStone;

    public bool IsResting { get; private set; }

    /// <summary>The board takes moves and the clock runs.</summary>
    bool IsAnswering => putStone.CanClickBoard;

    ZadaruvRoom Room => putStone.Board.Room;

    static ZadaruvQuestionData Data => ZadaruvQuestionData.Inst;

    /// <summary>Shows the current problem from its start.</summary>
    public void Init()
    {
        Hold();
        (outcome, IsResting, isOver) = (E_ART_ANSWERING, false, false);
        view.ShowPlayers();
        view.ShowClock(!Data.GamingIsEnd);
        view.ShowMessage(Data.GetChatText());
        if (Data.GamingIsEnd)
        {
            view.ShowOutcome(isRight: true, StrUtil.GetStr("已答完，等待其他选手"));
            putStone.Reset();
            return;
        }
        putStone.Board.InitBoard(Data.CurQuestion.question.chessbook);
        view.ShowAnew();
        view.ShowTitle(Data.GetCurTitleText(), Room.GetCurComment() is { Length: > 0 } task ? StrUtil.GetStrVariable(task) : StrUtil.GetStr("黑先"));
        SetClock(Data.GetQuestionTime());
        putStone.CanClickBoard = true;
        putStone.Reset();
    }

    /// <summary>The server has closed the problem: shows how, and goes on to the next one after the rest.</summary>
    public void Rest(AnswerResultType result)
    {
        Hold();
        (outcome, IsResting) = (result, true);
        putStone.Reset();
        if (result == E_ART_WRONG)
            next = Delay(SecondsToSeeMistake, () => CountRest(Data.RestSeconds));
        else
            CountRest(Data.RestSeconds);
    }

    public bool CanUse(EnSkillType card) => !isOver && SkillManagerData.Inst.GetIsCanUse(card) && card switch
    {
        EnSkillType.EST_FengHuangNiePan => outcome == E_ART_WRONG || (IsAnswering && Room.HasMoves),
        EnSkillType.EST_QiShenFuTi => IsAnswering && !Room.HasMoves,
        _ => IsAnswering && !putStone.IsReplying,
    };

    /// <summary>The server has granted a card. Board and clock stand still while it is shown.</summary>
    public void PlayCard(EnSkillType card)
    {
        Hold();
        outcome = E_ART_ANSWERING;
        putStone.Reset();
        view.ShowCard(card, SecondsForCard);
        if (card != EnSkillType.EST_QiShenFuTi)
            SetClock(Data.GetQuestionTime());
        next = Delay(SecondsForCard, () =>
        {
            if (card is EnSkillType.EST_FengHuangNiePan or EnSkillType.EST_YiHuaJieMu)
            {
                Init();
                return;
            }
            putStone.CanClickBoard = true;
            putStone.Reset();
            if (card == EnSkillType.EST_QiShenFuTi && Room.NextCorrectMove is { } move)
                putStone.CheckPutStoneResult(move.y, move.x, ignoreConfrimPutStone: true);
        });
    }

    public void End(string whoFinished)
    {
        Hold();
        isOver = true;
        view.ShowClock(false);
        putStone.Reset();
        Tips.Show(whoFinished + "\n" + StrUtil.GetStr("已完成所有题目的解答，本局结束 "), countdownTime: SecondsOfLastToast);
        next = Delay(SecondsOfLastToast, () => view.Leave(SceneType.LADEndScene));
    }

    public void AskToExit()
    {
        if (putStone.IsWaiting)
            putStone.CancenlPutStone();
        else if (!isOver)
            NewAlert.Confirm(StrUtil.GetStr("强行退出将影响排名，确定退出当前对战吗？"), () =>
            {
                ZadaruvQustionGameSvrCommand.ExitRoomRequest();
                view.Leave(SceneType.LADChoiceScene);
            }).DefaultToCancel();
    }

    protected override void OnCreated()
    {
        putStone.Answered += isRight =>
        {
            outcome = isRight ? E_ART_CORRECT : E_ART_WRONG;
            ZadaruvQustionGameSvrCommand.ReportAnswerResultRequest(outcome);
        };
        const double Beat = ZadaruvQustionGameSvrCommand.SecondsBetweenHeartBeats;
        Repeat(Beat, Beat, ZadaruvQustionGameSvrCommand.HeartBeatRequest);
        this.Listen(eEventType.OnQGWChannelDisConnected, _ =>
        {
            connectFailed?.Stop();
            connectFailed = Delay(SecondsToReconnect, ShowConnectFailed);
        });
        this.Listen(eEventType.OnQueryGameSvrMgrLock, OnQueryGameSvrMgrLock);
    }

    protected override void OnUpdate()
    {
        if (IsAnswering)
            SetClock(Math.Max(leftTime - World.DeltaTime, 0));
    }

    /// <summary>After minimising or sleep the server knows better what time it is.</summary>
    protected override void OnPaused(bool paused)
    {
        if (!paused && !IsResting && !isOver)
            ZadaruvQustionGameSvrCommand.EnterRoomRequest(Data.RoomID, Data.SvrID);
    }

    void Hold()
    {
        next?.Stop();
        putStone.CanClickBoard = false;
    }

    void SetClock(double seconds)
    {
        leftTime = seconds;
        var second = (int)Math.Ceiling(seconds);
        if (second == secondShown)
            return;
        secondShown = second;
        view.ShowTime(second, Data.SecondsEach);
        if (second is > 0 and <= SpokenSeconds && XmlSetting.Inst.m_bSoundWatch)
            ShareSounds.Inst.PlaySound(GameResPath.CountSoundRes(second));
    }

    void CountRest(int seconds)
    {
        if (seconds == 0)
        {
            Data.InitNextIgnoreHideTimeCurQuestion();
            Init();
            return;
        }
        var text = outcome switch
        {
            E_ART_CORRECT => StrUtil.GetStr("恭喜你！答对啦！"),
            E_ART_WRONG => StrUtil.GetStr("很遗憾，答错了，休息一会吧"),
            E_ART_TIMEOUT => StrUtil.GetStr("很遗憾，超时了"),
            _ => StrUtil.GetStr("出问题了，休息一会吧"),
        };
        view.ShowOutcome(outcome == E_ART_CORRECT, outcome != E_ART_CORRECT && Data.RestSeconds > 1 ? $"{text}({seconds})" : text);
        next = Delay(1, () => CountRest(seconds - 1));
    }

    void ShowConnectFailed()
    {
        if (isOver)
            return;
        // Once the line is back, the room has been entered again and must stay playable.
        if (ChannelMgr.Inst.Status != ChannelStatus.Connected)
            Hold();
        NewAlert.ShowAlert(StrUtil.GetStr("重连失败，请检查网络连接"), AlertType.Ok);
    }

    void OnQueryGameSvrMgrLock(object[] data)
    {
        if (isOver || data is [0])
            return;
        Hold();
        connectFailed?.Stop();
        // In place of the notice that the line was lost, and of a question about a battle that is no more.
        AppUIManager.Inst.CloseAllWindow();
        NewAlert.Tell(StrUtil.GetStr("重连成功，对战已结束！"), () => view.Leave(SceneType.GameChoiceScene));
    }
}
