using proto.task;
using static proto.task.TaskID;

namespace Mochuan.Client.Features.Tasks;

/// <summary>The icon of each task, and the place where it can be done.</summary>
static class TaskDestinations
{
    const int NormalSupport = 1, FlyCutterSupport = 2;

    public static string Icon(long? tid) => (TaskID?)tid switch
    {
        TASK_PROMOTION or TASK_SEASON_PROMOTION_DAY or TASK_SEASON_ZHONG_PAN_PLAY => "stones",
        TASK_FLY_CUTTER_DAY or TASK_SEASON_FLY_CUTTER_TOTAL_DAY or TASK_BET_FLY_CUTTER_TOTAL_DAY or TASK_BET_FLY_CUTTER_TOTAL_WEEK => "knife",
        TASK_BET_COUNT_DAY => "heart",
        TASK_BET_TOTAL_DAY or TASK_PRO_BET_TOTAL_WEEK or TASK_BET_TOTAL_MONTH => "coin",
        TASK_SEASON_SHI_ZHAN_XUAN_DIAN => "ingot",
        TASK_CONSUME_DAY => "shop",
        TASK_LDVS_GAME_COUNT => "problems",
        _ => "task",
    };

    public static void Go(Component from, long? tid)
    {
        switch ((TaskID?)tid)
        {
            case TASK_PROMOTION or TASK_SEASON_ZHONG_PAN_PLAY or TASK_SEASON_PROMOTION_DAY:
                SceneBottomFunctionHandler.GoPlayButtonClickHandler();
                break;
            case TASK_FLY_CUTTER_DAY or TASK_SEASON_FLY_CUTTER_DOUBLE or TASK_SEASON_FLY_CUTTER_TOTAL_DAY:
                SceneBottomFunctionHandler.FlyCutterClickHandler();
                break;
            case TASK_SEASON_FLY_CUTTER_FRIEND:
                AppUIManager.Inst.OpenFGUIByWindow(new Invitations.InvitationFriendView(null));
                break;
            case TASK_BET_COUNT_DAY or TASK_BET_TOTAL_DAY or TASK_PRO_BET_TOTAL_WEEK or TASK_BET_TOTAL_MONTH:
                Entrances.Open.RoomForSupport(from, NormalSupport);
                break;
            case TASK_BET_FLY_CUTTER_TOTAL_DAY or TASK_BET_FLY_CUTTER_TOTAL_WEEK:
                Entrances.Open.RoomForSupport(from, FlyCutterSupport);
                break;
            case TASK_SEASON_SHI_ZHAN_XUAN_DIAN:
                EnterVoteRoom(from);
                break;
            case TASK_CONSUME_DAY:
                SceneBottomFunctionHandler.ShopClickHandler();
                break;
            case TASK_LDVS_GAME_COUNT:
                SceneBottomFunctionHandler.LADClickHandler();
                break;
        }
    }

    static async void EnterVoteRoom(Component from)
    {
        if (await Guess.VoteCommand.GetRoomKeyRequest(from) is not { Reply: { } reply })
            return;
        if (reply.room_key is not { } key)
            Tips.Show(StrUtil.GetStr("获取房间信息失败"));
        // The offer of a rebate opens the season's window above that very room.
        else if (from is PermitView season && RoomManage.getLiveRoom.IsAt(key))
            season.Close();
        else
            Entrances.Open.LiveRoom(key.TransferRoomKey());
    }
}
