using proto.challenge_mgr;
using static proto.challenge_mgr.ChallengeMgrMessageID;

namespace Mochuan.Client.Features.FlyCutter;

/// <summary>What the arena's manager pushes.</summary>
public static class ChallengeService
{
    public static void Process(int result, int msgID, byte[]? bytes)
    {
        if (result != 0)
        {
            Log.Error($"Challenge msgID: {msgID} result: {result}");
            return;
        }
        switch ((ChallengeMgrMessageID)msgID)
        {
            case CHALLENGE_START_NOTIFY when NetMessage.DecodeProto<ChallengeStartNotify>(bytes)?.room_key is { } key:
                ChallengeStartView.OnChallengeNotify(key.TransferRoomKey());
                break;
            case CHALLENGE_END_NOTIFY when NetMessage.DecodeProto<ChallengeEndNotify>(bytes)?.room_key is { } key:
                OnChallengeEndNotify(key.TransferRoomKey());
                break;
            case CHALLENGE_USER_STATE_NOTIFY:
                Keep<ChallengeUserStateNotify>((model, notice) => model.State = (CHALLENGE_USER_STATE)(notice.state ?? 0));
                break;
            case REGISTER_COUNT_NOTIFY:
                Keep<RegisterCountNotify>((model, notice) => model.RegisterCount = notice.count ?? 0);
                break;
            case REGISTER_LIST_NOTIFY:
                Keep<RegisterListNotify>((model, notice) => model.Change((REGISTER_LIST_OPT)(notice.opt ?? 0), notice.user_info ?? new()));
                break;
            case NEXT_GAME_REMAIN_TIME_NOTIFY:
                Keep<NextGameRemainTimeNotify>((model, notice) =>
                    model.NextGame = (World.Current.Time + (notice.remain_time_s ?? 0), notice.total_wait_time_s ?? 0));
                break;
            case SELECTED_PROBABILITY_NOTIFY:
                Keep<SelectedProbabilityNotify>((model, notice) => model.Probability = notice.probability ?? 0);
                break;
        }

        void Keep<T>(Action<ChallengeModel, T> keep) where T : class, IExtensible
        {
            if (NetMessage.DecodeProto<T>(bytes) is { } notice)
                ChallengeController.Inst.Change(model => keep(model, notice));
        }
    }

    /// <summary>Takes a player who is still at the board to the live room.</summary>
    static void OnChallengeEndNotify(proto.game.RoomKey game)
    {
        if (SceneMgr.Inst.CurSceneName == SceneType.GamingScene && GameSvrMgr.Inst.IsCurrentRoom(game))
            Entrances.Open.LiveRoomFromGame(game);
    }
}
