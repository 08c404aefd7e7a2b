using proto.game;

namespace Mochuan.Client.Features.Play;

/// <summary>How a game ends on the screen, and where the player goes from there.</summary>
public sealed partial class QivGameController
{
    /// <summary>The game is over; its result follows.</summary>
    public void OnGameEnd()
    {
        CancelRepeatPutStone();
        StopResigning();
        Knives.Clear();
        ShowTheGame();
        OnRefreshBoard();
    }

    /// <param name="leavesRoom">No other game of a match follows.</param>
    /// <param name="verdict">What the AI made of the final position, where the server tells it.</param>
    public void OnGameResult(bool leavesRoom, AiVerdict? verdict = null)
    {
        Data.SetGameState(Rules.Model.RoomGameStatus.RGS_END);
        Msgs.Inst.Fire(eEventType.AutoUploadUserBehaviour, "GameEndInNewGame");
        GameResultData.Inst.Skins = view.Skins;
        if (leavesRoom)
            Shop.SplashAdverts.ShowOnNextSplash();
        Tips.CloseGamingTips();
        // Whatever the user was being asked is settled.
        NewAlert.Hide();
        // The result's own screen says how the game ended; a game that does not count has none.
        var isInvalid = Result.gameEndReason == ENGameEndReason.EER_INVALIDGAME_ROUNDNUM_TOO_SMALL;
        var text = leavesRoom && !isInvalid ? "" : ResultText();
        var goesOn = !leavesRoom && Result.isKango;
        if (goesOn && text.Length == 0)
            text = PlainResultText();
        if (verdict is not null && (text.Length > 0 || !leavesRoom))
            text += StrUtil.GetStr("（{0}% +{1}子）", verdict.WinRate, UIHelper.Lead(verdict.Lead));
        if (goesOn)
            text += "\n" + StrUtil.GetStr("比分{0}，下一局即将开始", Result.MatchScore(GetSelfColor));
        if (text.Length > 0)
            UIDialog.Show(text, UIDialog.UIDialogType.OK, _ => Leave())?.Dismissed = Leave;
        else
            Leave();
        Msgs.Inst.Fire(eEventType.AutoUploadUserBehaviour, "GameEndHasNewChessRecord");

        void Leave()
        {
            if (leavesRoom && SceneMgr.Inst.CurSceneName == SceneType.GamingScene)
                LeaveGameAfterResult(isInvalid);
        }
    }

    static GameResultData.GameResult Result => GameResultData.Inst.PlayerGameResult;

    static GameUserInfo? GetWinnerUser => Result.winColor == StoneColor.SC_NONE ? null : PlayerMgr.Inst.Of(Result.winColor);

    static string ResultText()
    {
        var won = Result.winColor == GetSelfColor;
        var winner = UIHelper.GetresultDesc((int)Result.winColor);
        return Result.gameEndReason switch
        {
            ENGameEndReason.EER_OPP_RESIGN => won ? StrUtil.GetStr("对方投子认输") : "",
            ENGameEndReason.EER_FORCE_CALCULATE => IsMyTurn ? "" : StrUtil.GetStr("对方申请强制数子终局：{0}", winner),
            ENGameEndReason.EER_OPP_OFFLINE_TIMEOUT => StrUtil.GetStr(won ? "对方掉线判负" : "己方掉线判负"),
            ENGameEndReason.EER_INVALIDGAME_ROUNDNUM_TOO_SMALL => StrUtil.GetStr(StringHelper.Either(Result.desc, Result.invalid_game_tips)),
            ENGameEndReason.EER_SKIP_FORCE_CALCULATE => StrUtil.GetStr("双方同时停一手强制终局：{0}", winner),
            ENGameEndReason.ERR_FLY_CUTTER_CHALLENGE_AUTO_AI_JUDGE => StrUtil.GetStr("AI判棋：{0}", winner),
            _ => PlainResultText(),
        };
    }

    static string PlainResultText() => StrUtil.GetStr("对局结束:{0}", UIHelper.GetresultDesc((int)Result.winColor));

    void LeaveGameAfterResult(bool isInvalid)
    {
        FlyCutter.ShowFlyView.CloseShowFlyView();
        if (IsChallenge)
            Entrances.Open.LiveRoomFromGame(GameSvrMgr.Inst.GetRoomKey());
        else if (isInvalid)
            view.Leave(Result.isKango ? SceneType.GameEndScene : SceneType.GameChoiceScene);
        else
            view.WaitWinnerEndVideosThen(
                Result.winColor, () => view.Leave(SceneType.GameEndScene), EndVideos.Of(GetWinnerUser));
    }
}
