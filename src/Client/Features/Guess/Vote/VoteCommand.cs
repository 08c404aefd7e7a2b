using proto.vote_game_mgr;
using vote_svr;

namespace Mochuan.Client.Features.Guess;

/// <summary>The requests to the vote manager, and to the manager of the rooms in which votes are held.</summary>
public static class VoteCommand
{
    public static Question<GetRoomKeyResponse> GetRoomKeyRequest(Component owner) =>
        ChannelMgr.Inst.Ask<GetRoomKeyRequest, GetRoomKeyResponse>(owner, (int)VoteGameMgrMessageID.GET_ROOM_KEY, new(), ServerType.SVR_TYPE_VOTE_GAME_MGR);

    public static Question<GetWaitTimeResponse> GetWaitTime(Component owner, VoteRound round) =>
        ChannelMgr.Inst.Ask<GetWaitTimeRequest, GetWaitTimeResponse>(
            owner, (int)VoteGameMgrMessageID.GET_WAIT_TIME, new() { room_key = round.RoomKey }, ServerType.SVR_TYPE_VOTE_GAME_MGR);

    public static Question<FetchVoteGlobalCfgResponse> GetVoteCfg(Component owner) =>
        ChannelMgr.Inst.Ask<FetchVoteGlobalCfgRequest, FetchVoteGlobalCfgResponse>(
            owner, (int)VoteSvrMgrClientMsgID.MIT_FETCH_VOTE_GLOBAL_CFG, new(), ServerType.SVR_TYPE_VOTE_SVR_MGR);

    public static void FetchInfo(VoteRound round) => SendMessageToVoteSvr(round, VoteSvrClientMsgID.MIT_FETCH_VOTE_INFO, new FetchVoteInfoRequest());

    public static void DoVote(VoteRound round, int chose, long count, bool freeVote) =>
        SendMessageToVoteSvr(round, VoteSvrClientMsgID.MIT_DO_VOTE, new DoVoteRequest { choice = chose, ticket = count, free_vote = freeVote });

    static void SendMessageToVoteSvr<T>(VoteRound round, VoteSvrClientMsgID innerId, T request) where T : class, IExtensible =>
        ChannelMgr.Inst.SendQGWChannelMsg(
            (int)VoteSvrMgrClientMsgID.MIT_VOTE_SVR_MGR_CLIENT_MSG,
            new VoteSvrMgrClientMsg
            {
                vote_round_key = round.Key,
                msg_id = (int)innerId,
                data = NetMessage.EncodeProto(request),
                session_id = QGWChannel.SlefAddClientSessionId(),
            },
            ServerType.SVR_TYPE_VOTE_SVR_MGR);
}
