using ProtoBuf;

namespace Mochuan.Rules;

[ProtoSerializable(typeof(proto.game.VoteChessNotify))]
[ProtoSerializable(typeof(proto.game.VoteNotify))]
[ProtoSerializable(typeof(proto.game.VoteOverWarnNotify))]
[ProtoSerializable(typeof(proto.vote_game_mgr.GetRoomKeyRequest))]
[ProtoSerializable(typeof(proto.vote_game_mgr.GetRoomKeyResponse))]
[ProtoSerializable(typeof(proto.vote_game_mgr.GetWaitTimeRequest))]
[ProtoSerializable(typeof(proto.vote_game_mgr.GetWaitTimeResponse))]
[ProtoSerializable(typeof(vote_svr.DoVoteNotify))]
[ProtoSerializable(typeof(vote_svr.DoVoteRequest))]
[ProtoSerializable(typeof(vote_svr.DoVoteResponse))]
[ProtoSerializable(typeof(vote_svr.FetchVoteGlobalCfgRequest))]
[ProtoSerializable(typeof(vote_svr.FetchVoteGlobalCfgResponse))]
[ProtoSerializable(typeof(vote_svr.FetchVoteInfoRequest))]
[ProtoSerializable(typeof(vote_svr.FetchVoteInfoResponse))]
[ProtoSerializable(typeof(vote_svr.UserTreasureBoxChangeBroadcast))]
[ProtoSerializable(typeof(vote_svr.UserTreasureBoxChangeNotify))]
[ProtoSerializable(typeof(vote_svr.UserTreasureBoxOpenNotify))]
[ProtoSerializable(typeof(vote_svr.VoteRoundStartNotify))]
[ProtoSerializable(typeof(vote_svr.VoteSvrMgrClientMsg))]
public sealed partial class Wire;
