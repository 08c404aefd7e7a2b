/*
 * Handles the messages that close a game and those that arrange another with the same opponent.
 * ProcessEnd picks the message by its id and reports whether it was dealt with. OnEnd and OnResult
 * write to the shared GameData and GameResultData before they tell the play screen, if there is
 * one. An opponent's offer is kept as an end time in rematchOfferEnds, and AskAboutRematch turns
 * it into a question once the play screen is gone.
 */
using proto.game;

namespace Mochuan.Client.Features.Play;

/// <summary>The end of a game, and another one with the same opponent.</summary>
public sealed partial class GameSvrService
{
    /// <summary>When the opponent's offer of another game lapses, while the user has not been asked yet.</summary>
    double rematchOfferEnds;

    /// <summary>An offer that comes while the play screen still shows the result waits for the end screen.</summary>
    public void AskAboutRematch()
    {
        // Whole seconds left of the offer. With 12.4 left the dialog gets 12; with 0.4 left this
        // is 0 and nobody is asked. Without an offer the field is 0, which gives no positive time
        // either.
        var seconds = (int)Math.Round(rematchOfferEnds - World.Current.Time);
        if (Screen is not null || seconds < 1)
            return;
        // Cleared before the dialog opens, so that a second call does not ask about the same offer
        // again.
        rematchOfferEnds = 0;
        question.Value = UIDialog.Show(
            StrUtil.GetStr("对方邀请续战，是否同意？"),
            UIDialog.UIDialogType.YESNO,
            click => GameSvrCommand.OnXuZhanInvitedRequest(click == UIDialog.ClickType.OK),
            seconds);
    }

    /// <summary>
    /// Returns false for an id it does not know, and also when Read gives null or an end or result
    /// message has a result other than 0.
    /// </summary>
    bool ProcessEnd(GoGameMessageID id, byte[]? bytes)
    {
        switch (id)
        {
            case GoGameMessageID.GC_SET_GAME_END_NOTIFY when Read<SetGameEndNotify>(bytes, end => end.room_key) is { result: 0 } end:
                OnEnd(end);
                return true;
            case GoGameMessageID.GC_SET_GAME_RESULT_NOTIFY when Read<SetGameResultNotify>(bytes, result => result.room_key) is { result: 0 } result:
                OnResult(result);
                return true;

            case GoGameMessageID.GC_CONTINUE_GAME_REQUEST when Read<ContinueGameResponse>(bytes, answer => answer.room_key) is { } offered:
                // A reply without a result code is passed on as -1, so it cannot pass for the
                // success code 0.
                QivGameEndController.Inst?.OnXuZhanRequestRsp(offered.result ?? -1);
                return true;
            case GoGameMessageID.GC_CONTINUE_GAME_CONFIRM_NOTIFY when Read<ContinueGameConfirmNotify>(bytes, offer => offer.room_key) is not null:
                // The end time is stored first because AskAboutRematch reads it. If the play
                // screen is still open, that call does nothing and the offer stays for a later
                // one.
                rematchOfferEnds = World.Current.Time + GameTimes.Question;
                AskAboutRematch();
                return true;
            case GoGameMessageID.GC_CONTINUE_GAME_CANCEL_NOTIFY when Read<ContinueGameCancelNotify>(bytes, withdrawal => withdrawal.room_key) is not null:
                // Covers both stages: clearing the time stops a question that has not been shown
                // yet, and CloseQuestion ends one that has.
                rematchOfferEnds = 0;
                CloseQuestion();
                return true;
            case GoGameMessageID.GC_CONTINUE_GAME_RESULT_NOTIFY when Read<ContinueGameResultNotify>(bytes, answer => answer.room_key) is { } answer:
                QivGameEndController.Inst?.OnXuZhanResultNotify(answer.accept == true);
                return true;
            case GoGameMessageID.GC_CONTINUE_GAME_ANSWER_REQUEST:
                // Only a refusal code matters here; a missing or zero result needs no reaction,
                // but the message counts as handled all the same.
                if (Read<ContinueGameAnswerResponse>(bytes, answer => answer.room_key) is { result: not (null or 0) and { } refusal })
                    QivGameEndController.Inst?.OnXuZhanRequestRsp(refusal);
                return true;
            case GoGameMessageID.GC_CONTINUE_GAME_CANCEL:
                return true;
            default:
                return false;
        }
    }

    /// <summary>
    /// The screen is told last, when state, match, champion and result are all stored. The tips on
    /// an invalid game are blanked here, because only the result message brings them.
    /// </summary>
    static void OnEnd(SetGameEndNotify end)
    {
        Data.SetGameState(Rules.Model.RoomGameStatus.RGS_END);
        Data.multiGameMatchPlayer = end.multi_game_match_info?.players ?? [];
        Data.ChampionUid = end.champion_uid ?? 0;
        Data.ChampionCount = end.champion_continous_win_count ?? 0;
        Data.RoomTitle = end.room_title_dynamic ?? Data.RoomTitle;
        // A missing match compares as false, so the game counts as a single one.
        GameResultData.Inst.PlayerGameResult.isKango = end.multi_game_match_info?.win_match_game_num > 1;
        GameService.UpdateGameResult(end.winner, end.points, end.reason, end.desc, "");
        RoomManage.PlayRoomInst.onGameResult((StoneColor)(end.winner ?? 0), end.points ?? 0);
        Screen?.OnGameEnd();
    }

    static void OnResult(SetGameResultNotify result)
    {
        // Without a new stamp the last one is kept, since later requests are still checked against
        // it.
        Data.SetCheckSyn(result.check_syn?.syn_seq_id ?? Data.CheckSyn_Seq);
        var match = result.win_money_field_result;
        GameResultData.Inst.PlayerGameResult.first_game_popup = result.first_game_popup == 1;
        GameResultData.Inst.PlayerGameResult.Offers = result;
        GameService.UpdateKangoRoundPoint(match?.game_users.Select(player => (player.uid, player.win_game_num)) ?? []);
        GameService.UpdateGameResult(result.winner, result.points, result.reason, result.desc, result.invalid_game_tips);
        GameService.UpdateGradeinfo(result.old_game_infos, result.new_game_infos, result.new_extended_user_info);
        GameService.UpdateFlyCutGradeInfo(result.old_fly_cutter_info, result.new_fly_cutter_info);
        // A match of several games goes on in the same room. In the arena the server says who leaves.
        var isMatchOver = match?.win_money_game_num is not >= 2 || match.is_win_money_round_end == true;
        // Outside the arena, a match of 3 games goes on until is_win_money_round_end is true,
        // while a count of 1 or none at all means it is over at once.
        Screen?.OnGameResult(QivGameController.IsChallenge ? result.exit_game_room == true : isMatchOver, AiVerdict.Of(result));
        QivGameEndController.ReportNewPlayerGameRequest();
    }
}
