/*
 * Copies the server's messages about a game into the shared models: PlayerMgr, GameSvrMgr,
 * GameData, GameResultData, UserInfoData and the current play room. NotifyStartGame and GameEnv
 * rebuild the state in one order: players and room key, a reset GameData, the play room, then
 * GuessData, because later steps read what earlier ones have stored. GameEnv also hands over the
 * moves played so far and restores a pass that still stands. Pass and the Update methods change
 * parts of these models during a game or at its end, while the two Describe methods only convert
 * messages and touch no shared state.
 */
using Mochuan.Client.Features.Guess;
using proto.game;
using proto.userinfo;
using GameRule = Mochuan.Rules.Model.GameRule;
using InviteType = Mochuan.Rules.Model.InviteType;
using SetPiece = Mochuan.Rules.Model.SetPiece;

namespace Mochuan.Client.Features.Play;

/// <summary>Turns the server's description of a whole game into the client's models of it.</summary>
public static class GameService
{
    /// <summary>How often a player may ask where the rule allows to ask at all.</summary>
    const int AllowedRequests = 3;

    /// <summary>A game begins.</summary>
    public static void NotifyStartGame(StartSetPieceNotify start)
    {
        TakeRoom(RoomKeys.Of(start.server_type, start.server_id, start.room_id, start.room_create_time), start.chess_id, start.game_users);
        // Resets GameData, so the fields below can only be filled after this call. It also needs
        // the players that TakeRoom has just stored.
        var data = InitPlayGameData(start.rule, start.room_cfg, start.multi_game_match_info);
        data.isGameStatr = true;
        data.game_no = start.game_no ?? 0;
        data.first_stone_tips = start.first_stone_tips ?? "";
        data.invalid_game_desc = start.invalid_game_desc ?? "";
        data.display_ai_coach = start.display_ai_coach == true;
        data.capital_multi_desc = start.capital_multi_desc ?? "";
        (data.ChampionUid, data.ChampionCount) = (start.champion_uid ?? 0, start.champion_continous_win_count ?? 0);
        data.SetGameState((Rules.Model.RoomGameStatus)(start.play_state ?? 0));
        // Sets up a new play room, which is why the land mine stage below is set only afterwards,
        // on the rule that this room holds.
        BeginGame(start.rule, start.stone_moves, start.field_cfg, start.invite_type);
        if (RoomManage.PlayRoomInst.gameInfo.rule is { additionRuleType: AdditionalRuleType.EN_ADDI_MINE } rule)
            rule.LandMineStage = ProtoLandMineStage.PlayState_PlayChess;
        InitGuessdData(start.field_cfg, start.support_cfg);
    }

    /// <summary>A game as it stands, after a login, a lost connection or a lost message.</summary>
    public static void GameEnv(FetchGameEnvResponse state)
    {
        // Read before InitPlayGameData resets GameData, so that the last step can tell a new pass
        // from a known one. If white's pass was known already and is still the last move, the user
        // is not told of it twice.
        var knownPasser = GameData.Inst.Passer;
        TakeRoom(RoomKeys.Of(state.server_type, state.server_id, state.room_id, state.room_create_time), state.chess_id, state.game_users);
        var data = InitPlayGameData(state.game_rule, state.room_cfg, state.multi_game_match_info);
        // Later requests carry this number as their stamp, so it has to be that of the position
        // being restored.
        data.SetCheckSyn(state.check_syn?.syn_seq_id ?? 0);
        data.game_no = state.game_no ?? 0;
        data.first_stone_tips = state.first_stone_tips ?? "";
        data.invalid_game_desc = state.invalid_game_desc ?? "";
        data.display_ai_coach = state.display_ai_coach == true;
        (data.ChampionUid, data.ChampionCount) = (state.champion_uid ?? 0, state.champion_continous_win_count ?? 0);
        // The chosen multiples are read from the players, so TakeRoom must have stored the fresh
        // ones first.
        UpdateCapitalMulti(state.multi_info, state.capital_multi_left_time_s ?? 0);
        data.SetGameState((Rules.Model.RoomGameStatus)(state.play_state ?? 0));
        BeginGame(state.game_rule, state.stone_moves, state.field_cfg, state.invite_type);
        InitGuessdData(state.field_cfg, state.support_cfg);

        // The rule given to BeginGame holds only the handicap stones, so the normal moves are
        // handed to the room here.
        RoomManage.PlayRoomInst.OnReconn(MakeSetpiece(state.stone_moves));
        // Moves name their colours themselves: only a pass that nobody has answered yet is still to be told, and once.
        if (state.stone_moves.LastOrDefault() is { flag: StoneMoveFlag.E_PASS } pass)
            Pass(PlayerMgr.Inst.Of((StoneColor)pass.color)?.uid ?? 0, isAnnounced: data.CanPutStone && knownPasser != (StoneColor)pass.color);
    }

    /// <param name="isAnnounced">The user is told when it is the opponent's: a pass of his own would end the game.</param>
    public static void Pass(long uid, bool isAnnounced)
    {
        // Between the stones of a knife the other side is made to pass, which is nothing to tell.
        var isForced = PlayerMgr.Inst.game_users.Any(user => user.uid != uid && user.fly_cutter_status == (int)FlyCutterStatus.FlyCutterTrigger);
        // Worked out before Passer is overwritten below. If the user's own pass still stands, the
        // opponent's is the second in a row, and a warning about the end would come too late.
        var endsGame = GameData.Inst.Passer == PlayerMgr.Inst.ColorOf(UserInfoData.Inst.Self.uid);
        if (isAnnounced && !isForced && !endsGame && uid != UserInfoData.Inst.Self.uid)
            Tips.Show(StrUtil.GetStr("对方停了一手(双方同时停一手时将强制终局)"));
        // A forced pass is stored as SC_NONE, so that the next pass is not taken for the second of
        // two.
        GameData.Inst.Passer = isForced ? StoneColor.SC_NONE : PlayerMgr.Inst.ColorOf(uid);
        RoomManage.PlayRoomInst.onSkipRound(uid);
    }

    /// <summary>The multiples of the stake that are on offer before a game, and those that the players have chosen.</summary>
    public static void UpdateCapitalMulti(List<int> offered, long secondsLeft)
    {
        var data = GameData.Inst;
        (data.multi_info, data.multi_left_time_s) = (offered, secondsLeft);
        // The choices come from the player models, not from the message: an empty seat or a player
        // without a choice gives 0.
        data.multi_black_times = PlayerMgr.Inst.BlackUserInfo?.capital_multi_times ?? 0;
        data.multi_white_times = PlayerMgr.Inst.WhiteUserInfo?.capital_multi_times ?? 0;
    }

    /// <summary>
    /// Overwrites the shared result in place. Both the end message and the result message come
    /// through here, so the later call decides all five fields, and a missing value clears what the
    /// earlier one wrote.
    /// </summary>
    public static void UpdateGameResult(int? winner, int? points, int? reason, string? desc, string? invalid_game_tips)
    {
        var result = GameResultData.Inst.PlayerGameResult;
        result.winColor = (StoneColor)(winner ?? 0);
        result.winPoint = points ?? 0;
        result.gameEndReason = (ENGameEndReason)(reason ?? 0);
        result.desc = desc ?? "";
        result.invalid_game_tips = invalid_game_tips ?? "";
    }

    /// <summary>What the game has changed for both players.</summary>
    public static void UpdateGradeinfo(List<UserGameInfo> before, List<UserGameInfo> after, List<ExtendedUserInfo> extended)
    {
        var self = UserInfoData.Inst.Self;
        foreach (var now in after)
        {
            // Only players of the current game are updated; entries for anyone else are passed
            // over.
            if (PlayerMgr.Inst.Of(now.uid) is not { } player)
                continue;
            player.grade = now.grade;
            if (now.uid != self.uid)
                continue;
            // The user's own profile keeps its grade and money when the message leaves them out.
            self.dan = now.grade ?? self.dan;
            self.qivMoney = now.money ?? self.qivMoney;
            // Without an entry from before the game there is nothing to subtract from, and the
            // recorded changes stay untouched.
            if (before.Find(info => info.uid == now.uid) is not { } then)
                continue;
            var result = GameResultData.Inst.PlayerGameResult;
            // New minus old, so a loss is negative: 500 before and 420 after give -80.
            result.GoldChanged = (now.money ?? 0) - (then.money ?? 0);
            result.QiLiChanged = (now.qili ?? 0) - (then.qili ?? 0);
            result.GradeChanged = (now.grade ?? 0) - (then.grade ?? 0);
        }
        foreach (var info in extended)
            PlayerMgr.Inst.Of(info.uid)?.mapped_grade = info.mapped_grade;
        // Told once, after both loops, so that listeners find the profile and the mapped grades
        // already written.
        UserInfoData.Inst.TellChange();
    }

    /// <summary>
    /// Stores the knife grades of both players, and for the user also the profile entry and the
    /// change shown with the result.
    /// </summary>
    public static void UpdateFlyCutGradeInfo(List<UserFlyCutterInfo> before, List<UserFlyCutterInfo> after)
    {
        foreach (var now in after)
        {
            if (PlayerMgr.Inst.Of(now.uid) is not { } player)
                continue;
            (player.fly_cutter_grade, player.fly_cutter_grade_desc, player.fly_cutter_grade_url) = (now.grade, now.grade_desc, now.grade_url);
            if (now.uid != UserInfoData.Inst.Self.uid)
                continue;
            UserInfoData.Inst.Self.userFlyCutterInfo = now;
            UserInfoData.Inst.TellChange();
            // The subtraction binds tighter than ??, so the change is 0 when either grade is
            // missing: 7 after and 5 before give 2, but 7 after and no earlier entry give 0, not
            // 7.
            GameResultData.Inst.PlayerGameResult.FGradeChanged = now.grade - before.Find(then => then.uid == now.uid)?.grade ?? 0;
        }
    }

    /// <summary>How many games of the match each player has won.</summary>
    public static void UpdateKangoRoundPoint(IEnumerable<(long? Uid, int? Won)> players)
    {
        var result = GameResultData.Inst.PlayerGameResult;
        // Cleared first, so that an empty list, as passed when there is no match, leaves both
        // scores at 0 and not at those of an earlier game.
        result.blackKangoRoundPoint = result.whiteKangoRoundPoint = 0;
        foreach (var (uid, won) in players)
            if (uid == PlayerMgr.Inst.WhiteUserInfo?.uid)
                result.whiteKangoRoundPoint = won ?? 0;
            else
                result.blackKangoRoundPoint = won ?? 0;
    }

    /// <summary>
    /// Passes have no point on the board, and handicap stones already reach the room through the
    /// rule's initPieces, so only normal moves are turned into actions.
    /// </summary>
    static IEnumerable<SetPieceAction> MakeSetpiece(List<StoneMove> moves) => moves
        .Where(move => move.flag == StoneMoveFlag.E_NOMAL_MOVE)
        .Select(move => new SetPieceAction(StoneAction.ST_SETPIECE, (StoneColor)move.color, move.x ?? 0, move.y ?? 0));

    /// <summary>
    /// The key is built from the room key and game_no, so both must be stored before this runs;
    /// otherwise the guesses would be filed under another game.
    /// </summary>
    static void InitGuessdData(FieldCfg? field, SupportCfg? support)
    {
        var room = GameSvrMgr.Inst.GetRoomKey();
        var key = GuessData.Key(room.server_type, room.server_id, room.room_id, room.create_time, GameData.Inst.game_no);
        GuessData.Inst.ReNew(GuessData.OwnGame, key, field?.field_id, support);
    }

    /// <summary>
    /// Must run before InitPlayGameData and BeginGame, which take the players from PlayerMgr and
    /// not from the message.
    /// </summary>
    static void TakeRoom(RoomKey room, ulong? chessId, List<GameUserInfo> players)
    {
        PlayerMgr.Inst.SetGameUserInfo(players);
        GameSvrMgr.Inst.SetGameInfo(room, chessId ?? 0);
    }

    /// <summary>
    /// Returns the shared GameData, emptied and refilled with what both kinds of message have in
    /// common. The callers add their own fields to it afterwards.
    /// </summary>
    static GameData InitPlayGameData(proto.game.GameRule rule, RoomCfg? room, MultiGameMatchInfo? match)
    {
        var data = GameData.Inst;
        data.Reset();
        data.RoomTitle = room?.room_title ?? "";
        data.support_advanced_pos_judge = room?.support_advanced_pos_judge == true;
        data.show_history_game_record = room?.show_history_game_record == true;
        data.multiGameMatchPlayer = match?.players ?? [];
        data.SetPlayerUid(PlayerMgr.Inst.BlackUserInfo?.uid ?? 0, PlayerMgr.Inst.WhiteUserInfo?.uid ?? 0);
        foreach (var player in PlayerMgr.Inst.game_users)
        {
            var color = (StoneColor)(player.stone_color ?? 0);
            // The full allowances of the rule go in first, then the player's remaining time. With
            // 600 of main time in the rule and 250 remaining, the clock is set up with 600 and
            // then synchronised to 250.
            data.InitGameTime(color, rule.jushi_time ?? 0, rule.dumiao_time ?? 0, rule.dumiao_num ?? 0, rule.offline_timeout_time ?? 0);
            data.SynGameTime(
                color,
                player.remaining_jushi_time ?? 0,
                player.remaining_dumaio_time ?? 0,
                player.remaining_dumiao_num ?? 0,
                player.remaining_offline_time ?? 0);
            if (player.is_offline == true)
                data.SetOffLinePlayer(color);
        }
        return data;
    }

    static void BeginGame(proto.game.GameRule rule, List<StoneMove> moves, FieldCfg? field, proto.game.InviteType invitation)
    {
        // PlayRoomInst is read only after the reset, so that the game begins in the room that the
        // reset leaves and not in the one before.
        RoomManage.ResetPlayRoomInst();
        var room = RoomManage.PlayRoomInst;
        var players = PlayerMgr.Inst;
        room.BeginGame(Describe(players.BlackUserInfo), Describe(players.WhiteUserInfo), Describe(rule, moves));
        room.gameInfo.fieldCfg = field;
        // Describe does not fill the invite type, because it comes beside the rule in the message;
        // it is added once the room has its rule.
        room.gameInfo.rule.InviteType = (InviteType)invitation;
    }

    /// <summary>
    /// Missing values become zero or false, and a missing board size becomes 19. Permission to
    /// retract or to draw is turned into a count: true gives 3 requests, false or missing gives 0.
    /// </summary>
    internal static GameRule Describe(proto.game.GameRule rule, List<StoneMove> moves)
    {
        var described = new GameRule
        {
            gameType = (GameType)(rule.playing_type ?? 0),
            aiGameTag = rule.game_type_tag ?? 0,
            handicap = rule.handicap ?? 0,
            komi = rule.komi ?? 0,
            totalTime = rule.jushi_time ?? 0,
            countdownTime = rule.dumiao_time ?? 0,
            countdownCount = rule.dumiao_num ?? 0,
            firstStoneTimeout = (int)(rule.first_stone_timeout_s ?? 0),
            continuous_win_can_giveup = rule.continuous_win_can_giveup ?? 0,
            hide_opponent_info_step = rule.hide_opponent_info_step ?? 0,
            boardSize = rule.boardsize ?? Rules.Model.BoardSize.BS_19,
            additionRuleType = (AdditionalRuleType)(rule.additional_rule ?? 0),
            forcePoint = rule.force_calculate_hand_limit ?? 0,
            chessRule = (Rules.Model.ChessRule)(rule.chess_rule ?? 0),
            allowRetractCount = rule.allow_retract == true ? AllowedRequests : 0,
            allowDraw = rule.allow_draw == true,
            allowDrawCount = rule.allow_draw == true ? AllowedRequests : 0,
            allowJudgeSituation = rule.allow_judge_situation == true,
        };
        // Only handicap stones belong to the starting position. MakeSetpiece picks the normal
        // moves, so no stone is taken by both.
        foreach (var move in moves.Where(move => move.flag == StoneMoveFlag.E_HANDICAP))
            described.initPieces.push_back(new SetPiece(move.x ?? 0, move.y ?? 0, (StoneColor)move.color));
        return described;
    }

    /// <summary>
    /// An empty seat still gives a usable PlayerInfo, with id -1, no grade and blank texts, so
    /// BeginGame can describe both sides without checking for null.
    /// </summary>
    internal static PlayerInfo Describe(GameUserInfo? user) => new()
    {
        id = user?.uid ?? -1,
        nickname = user?.nickname ?? "",
        username = user?.globalname ?? "",
        grade = user?.grade ?? PlayerInfo.UNGRADED,
        country = user?.country ?? 0,
        gender = user?.gender ?? 0,
        ai = user?.ai ?? 0,
        ye6 = user?.ye6 ?? 0,
        occupation = user?.occupation ?? 0,
        avatar = user?.avatar ?? 0,
        avatar_md5 = user?.avatar_md5 ?? "",
        member_type = user?.member_type ?? 0,
        member_expire_time = user?.member_expire_time ?? 0,
        avatar_url = user?.avatar_url ?? "",
        _origin_nickname = user?.origin_nickname ?? "",
        grade_dec = user?.fly_cutter_grade_desc ?? "",
        fly_occupation = user?.fly_cutter_occupation ?? 0,
        fly_cutter_left_num = user?.fly_cutter_left_num ?? 0,
        fly_cutter_status = user?.fly_cutter_status ?? 0,
    };
}
