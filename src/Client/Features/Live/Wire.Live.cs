using ProtoBuf;

namespace Mochuan.Client.Net;

[ProtoSerializable(typeof(proto.broadcast_svr_mgr.GetHomeRoomListRequest))]
[ProtoSerializable(typeof(proto.broadcast_svr_mgr.GetHomeRoomListResponse))]
[ProtoSerializable(typeof(proto.broadcast_svr_mgr.GetRoomListByTypeRequest))]
[ProtoSerializable(typeof(proto.broadcast_svr_mgr.GetRoomListByTypeResponse))]
public sealed partial class Wire;
