using UserActionStatisticsSvr;

namespace Mochuan.Client.Features.Play;

/// <summary>The title, the rule, the players and the counter between them.</summary>
public sealed partial class QivGameController
{
    /// <summary>The opponent is anonymous for so many moves; 0 for never.</summary>
    public static int HideUserRound => Rule.hide_opponent_info_step;

    public static void OnClickAvatar(PlayerSide side)
    {
        GlobalView.Inst.StartHttpReport(UActionType11.View_Other_Info_By_Live);
        RoomProfiles.Open(side == PlayerSide.Own ? UserInfoData.Inst.Self.uid : GetOpponentUid());
    }

    void UpdateUIDisplay()
    {
        view.InitThisCombactInfo(GetTitleDesc(), $"{curLiveRoomKey?.room_id}", UIHelper.GetRuleOfHead(Rule), UIHelper.GetKomiOfHead(Rule));
        InitUserInfoDetial();
        SetLiveGameState();
        ShowFlyCutter();
        view.SetChallengeCom(Room.gameInfo, GameSvrMgr.Inst.GetRoomKey(), GetSelfColor);
        view.SetCanShiXia(CanTry);
        view.ShowRights(Rights);
        ShowOnline(StoneColor.SC_BLACK);
        ShowOnline(StoneColor.SC_WHITE);
    }

    static string GetTitleDesc()
    {
        var kind = Rule.gameType switch
        {
            GameType.GT_PROMOTION => StrUtil.GetStr("升降级"),
            GameType.GT_FRIENDLY => StrUtil.GetStr("友谊赛"),
            _ => StrUtil.GetStr(IsChiZiMode ? "{0}路吃子" : "{0}路对局", Rule.boardSize),
        };
        var title = Data.RoomTitle.Length > 0 ? StrUtil.GetStr(Data.RoomTitle)
            : IsFlyCutter ? StrUtil.GetStr("{0}-{1}", StrUtil.GetStr(Room.gameInfo.fieldCfg?.field_name ?? "飞刀围棋"), kind)
            : kind;
        return IsChallenge ? title : StrUtil.GetStr("{0} {1}", title, HandicapString());
    }

    /// <summary>The double field names its komi.</summary>
    static string HandicapString() =>
        Room.gameInfo.fieldCfg?.field_id == FlyCutterFieldIds.Double ? UIHelper.GetGivenKomi(Rule) : UIHelper.GetHandicapString(Rule.handicap);

    void InitUserInfoDetial()
    {
        var own = GetSelfColor == StoneColor.SC_BLACK ? StoneColor.SC_BLACK : StoneColor.SC_WHITE;
        var opponent = PlayerMgr.Inst.Of(ChessUtil.GetOpponentStone(own));
        view.InitUserInfoDetial(PlayerBlock.Of(PlayerMgr.Inst.Of(own)), PlayerBlock.Of(opponent), own);
    }

    /// <summary>Which of their names the players are shown by goes by the user's own country. A restored game is open before that is known.</summary>
    void OnUserInfo(object[] data)
    {
        if (data is [User user] && user == UserInfoData.Inst.Self)
            InitUserInfoDetial();
    }

    void SetLiveGameState()
    {
        view.SetGameType(
            Data.show_history_game_record ? CenterType.OpponentHistory
            : IsChiZiMode ? CenterType.Captures
            // The support panel would name an anonymous opponent.
            : Guess.GuessData.Inst.allow_support && !PlayerMgr.IsOpponentHidden ? CenterType.Support
            : CenterType.Plain);
        if (IsChiZiMode)
            SetChiziCount();
    }

    void SetChiziCount()
    {
        var board = Room.GetChessData().board;
        var isBlack = GetSelfColor == StoneColor.SC_BLACK;
        view.SetChiZiInfo(
            Rule.boardSize switch { BoardSize.BS_9 => StrUtil.GetStr("吃3子胜"), BoardSize.BS_13 => StrUtil.GetStr("吃5子胜"), _ => "" },
            isBlack ? board.blackTaken : board.whiteTaken,
            isBlack ? board.whiteTaken : board.blackTaken,
            StrUtil.GetStr("{0}分钟{1}秒{2}次", Rule.totalTime / 60, Rule.countdownTime, Rule.countdownCount));
    }

    /// <summary>Tells the user his colour when a game begins.</summary>
    static void PlayGameStartAnmi()
    {
        // The coach has a greeting of his own.
        if (Data.display_ai_coach)
            return;
        var isBlack = GetSelfColor == StoneColor.SC_BLACK;
        var blackBegins = Rule.handicap < 2 && !IsChiZiMode;
        Tips.Show(
            StrUtil.GetStr((isBlack, blackBegins) switch
            {
                (true, true) => "执黑先行",
                (true, false) => "执黑后行",
                (false, true) => "执白后行",
                (false, false) => "执白先行",
            }),
            countdownTime: 1.5);
        if (IsChallenge && Setting.m_bSoundPlayer)
            ShareSounds.Inst.PlaySound(GameResPath.FocusGameNotice);
    }

    /// <summary>The two players' results against each other.</summary>
    async void RequestHistoryGameRecord()
    {
        var history = await UserInfoPanelSvrCommand.RequestHistoryGameRecord(
            this,
            Room.gameInfo.fieldCfg?.field_id,
            PlayerMgr.Inst.BlackUserInfo?.uid,
            PlayerMgr.Inst.WhiteUserInfo?.uid,
            IsFlyCutter ? (int)Rule.additionRuleType : 0,
            is_challenge: IsChallenge);
        if (history.Reply is { } reply)
            view.SetShowHistoryInfo(reply);
    }

    async void ResponseUserCount()
    {
        if (await UserListRoom.Controller.Inst.RequestUserCount(this) is { Reply: { } count })
            view.ShowOnLine(count.total_user_cnt ?? 0, count.history_ob_user_cnt ?? 0);
    }
}
