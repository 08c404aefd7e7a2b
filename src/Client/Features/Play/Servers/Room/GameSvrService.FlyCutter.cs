/*
 * Handles the messages about multiples of the stake and about knives. ProcessMultiple and
 * ProcessKnife each pick a message by id, store what it says in GameData or in the player it
 * names, then let the play screen redraw from there. They return false for an id that is not
 * theirs or when Read gives null. The screen may be absent, in which case the data is still kept.
 */
using proto.game;

namespace Mochuan.Client.Features.Play;

/// <summary>The raising of stakes before a game, and the players' knives.</summary>
public sealed partial class GameSvrService
{
    static bool ProcessMultiple(GoGameMessageID id, byte[]? bytes)
    {
        switch (id)
        {
            case GoGameMessageID.GC_CAPITAL_MULTI_START_NOTIFY when Read<CapitalMultiStartNotify>(bytes, start => start.room_key) is { } start:
                GameService.UpdateCapitalMulti(start.multi_info, start.capital_multi_left_time_s ?? 0);
                Screen?.CapitalMultiStartNotify();
                return true;
            case GoGameMessageID.GC_CAPITAL_MULTI_REQUEST when Read<CapitalMultiResponse>(bytes, own => own.room_key) is { } own:
                // The reply to the user's own request and the notice of the opponent's choice
                // differ only in isOwn, which SetMultiple turns into a colour.
                SetMultiple(isOwn: true, own.multi_times);
                Screen?.CapitalMultiRequest();
                return true;
            case GoGameMessageID.GC_CAPITAL_MULTI_NOTIFY when Read<CapitalMultiNotify>(bytes, other => other.room_key) is { } other:
                SetMultiple(isOwn: false, other.multi_times);
                Screen?.ShowFlyCutter();
                return true;
            case GoGameMessageID.GC_CAPITAL_MULTI_END_NOTIFY when Read<CapitalMultiEndNotify>(bytes, end => end.room_key) is { } end:
                Data.SetGameState((Rules.Model.RoomGameStatus)(end.play_state ?? 0));
                Data.capital_multi_desc = end.capital_multi_desc ?? "";
                // The closing message lists the final choices by uid, and they replace those
                // gathered so far. This has to come before GameStart, so that the screen starts
                // with the final values.
                end.user_multi_times.ForEach(choice => SetMultiple(choice.uid == UserInfoData.Inst.Self.uid, choice.multi_times));
                Screen?.GameStart();
                return true;
            default:
                return false;
        }
    }

    static bool ProcessKnife(GoGameMessageID id, byte[]? bytes)
    {
        switch (id)
        {
            case GoGameMessageID.GC_USE_FLY_CUTTER_PROMPT_NOTIFY when Read<UseFlyCutterPromptNotify>(bytes, knife => knife.room_key) is { } knife:
                Screen?.OnUseFlyCutterPromptNotify(knife);
                return true;
            case GoGameMessageID.GC_SET_PIECE_AGAIN_PROMPT_NOTIFY when Read<SetPieceAgainPromptNotify>(bytes, again => again.room_key) is { } again:
                Screen?.OnShowFlyCutSetPieceAgain(again.uid);
                return true;
            case GoGameMessageID.GC_FLY_CUTTER_LEFT_NUM_NOTIFY when Read<FlyCutterLeftNumNotify>(bytes, left => left.room_key) is { } left:
                // A uid that is not in the game changes nothing; the screen is refreshed either
                // way.
                PlayerMgr.Inst.Of(left.uid)?.fly_cutter_left_num = left.left_num;
                Screen?.ShowFlyCutter();
                return true;
            case GoGameMessageID.GC_FLY_CUTTER_STATUS_CHANGE_NOTIFY when Read<FlyCutterStatusChangeNotify>(bytes, state => state.room_key) is { } state:
                // GameService.Pass reads this status to tell a forced pass from a free one, so it
                // must be stored even when no screen is open.
                PlayerMgr.Inst.Of(state.uid)?.fly_cutter_status = state.fly_cutter_status;
                Screen?.ShowFlyCutter();
                return true;
            case GoGameMessageID.GS_FLY_CUTTER_ADVANCE_ALERT when Read<FlyCutterAdvanceAlertNotify>(bytes, alert => alert.room_key) is { } alert:
                Screen?.FlyCutterAdvanceAlert(alert);
                return true;
            case GoGameMessageID.GC_GAME_JUDGING_STATE_NOTIFY when Read<GameJudgingStateNotify>(bytes, judging => judging.room_key) is { } judging:
                // The clock runs only if the user may place a stone and no judging is under way. A
                // message without is_judging counts as not judging.
                Data.timerIsActive = Data.CanPutStone && judging.is_judging != true;
                Screen?.OnShowFlyCutAIJudingPause(judging);
                return true;
            default:
                return false;
        }
    }

    /// <summary>
    /// Finds the colour by comparing two facts: black is chosen when both are true or both are
    /// false. If the user plays white, the opponent's choice gives false == false and goes to
    /// black, while his own gives true == false and goes to white. A missing choice is stored as 0.
    /// </summary>
    static void SetMultiple(bool isOwn, int? times)
    {
        if (isOwn == (QivGameController.GetSelfColor == StoneColor.SC_BLACK))
            Data.multi_black_times = times ?? 0;
        else
            Data.multi_white_times = times ?? 0;
    }
}
