using ProtoBuf;

namespace Mochuan.Rules;

[ProtoSerializable(typeof(proto.friends.AddFollowRequest))]
[ProtoSerializable(typeof(proto.friends.AddFollowResponse))]
[ProtoSerializable(typeof(proto.friends.DeleteFollowRequest))]
[ProtoSerializable(typeof(proto.friends.DeleteFollowResponse))]
[ProtoSerializable(typeof(proto.friends.FetchFollowListRequest))]
[ProtoSerializable(typeof(proto.friends.FetchFollowListResponse))]
[ProtoSerializable(typeof(proto.friends.FetchFollowByNameRequest))]
[ProtoSerializable(typeof(proto.friends.FetchFollowByNameResponse))]
[ProtoSerializable(typeof(proto.friends.AddBlackRequest))]
[ProtoSerializable(typeof(proto.friends.AddBlackResponse))]
[ProtoSerializable(typeof(proto.friends.DeleteBlackRequest))]
[ProtoSerializable(typeof(proto.friends.DeleteBlackResponse))]
[ProtoSerializable(typeof(proto.friends.CheckBlackRequest))]
[ProtoSerializable(typeof(proto.friends.CheckBlackResponse))]
[ProtoSerializable(typeof(proto.AddFriendResponse))]
[ProtoSerializable(typeof(proto.FriendRelationResponse))]
[ProtoSerializable(typeof(main_svr_adaptor.UnregisterAccountRequest))]
[ProtoSerializable(typeof(main_svr_adaptor.UnregisterAccountResponse))]
[ProtoSerializable(typeof(main_svr_adaptor.FillRegisterInfoRequest))]
[ProtoSerializable(typeof(main_svr_adaptor.FillRegisterInfoResponse))]
public sealed partial class Wire;
