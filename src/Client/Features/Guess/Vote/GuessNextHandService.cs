using vote_svr;
using static vote_svr.VoteSvrClientMsgID;

namespace Mochuan.Client.Features.Guess;

/// <summary>Opens the envelopes of the vote manager.</summary>
public static class GuessNextHandService
{
    public static void Process(int result, int msgID, byte[]? bytes)
    {
        if (result != 0)
            Log.Error($"GuessNextHandService  msgID: {msgID} result: {result}");
        else if (msgID == (int)VoteSvrMgrClientMsgID.MIT_VOTE_SVR_MGR_CLIENT_MSG && NetMessage.DecodeProto<VoteSvrMgrClientMsg>(bytes) is { } envelope)
            ProcessDetail(envelope, GuessNextHandController.Inst);
    }

    static void ProcessDetail(VoteSvrMgrClientMsg envelope, GuessNextHandController votes)
    {
        if (envelope.result is not (0 or null))
            Log.Error($"GuessNextHandService  msgID: {envelope.msg_id} result: {envelope.result}");
        switch ((VoteSvrClientMsgID?)envelope.msg_id)
        {
            case MIT_DO_VOTE when Read<DoVoteResponse>() is { } reply:
                votes.OnVoted(reply, envelope.result ?? 0);
                break;
            case MIT_DO_VOTE_NOTIFY when Read<DoVoteNotify>() is { } notice:
                votes.OnSomebodyVoted(notice);
                break;
            case MIT_FETCH_VOTE_INFO when Read<FetchVoteInfoResponse>() is { result: 0 } info:
                votes.OnVoteInfo(info);
                break;
            case MIT_VOTE_ROUND_START_NOTIFY when Read<VoteRoundStartNotify>() is { } start:
                votes.OnRoundStart(start);
                break;
            case MIT_USER_TREASURE_BOX_CHANGE_NOTIFY when Read<UserTreasureBoxChangeNotify>() is { } own:
                votes.OnOwnResult(own);
                break;
            case MIT_USER_TREASURE_BOX_CHANGE_BROADCAST when Read<UserTreasureBoxChangeBroadcast>() is { } risen:
                foreach (var user in risen.user_list.Where(user => user.uid != UserInfoData.Inst.Self.uid))
                    GuessNextHandController.Say(TreasureBox.Of(user.treasure_box_type).Congratulation(
                        UserInfoHelp.GetReadableName(user.nickname ?? "", user.englishname ?? ""), user.winning_streak_num ?? 0, user.box_buff_percent));
                break;
            case MIT_USER_TREASURE_BOX_OPEN_NOTIFY when Read<UserTreasureBoxOpenNotify>() is { } box && envelope.vote_round_key is { } key:
                votes.OnBoxOpened(box, VoteRound.Of(key));
                break;
        }

        T? Read<T>() where T : class, IExtensible => NetMessage.DecodeProto<T>(envelope.data ?? []);
    }
}
