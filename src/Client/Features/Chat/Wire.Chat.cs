using ProtoBuf;

namespace Mochuan.Client.Net;

[ProtoSerializable(typeof(proto.chat_mgr.GetChatSvrInfoByRoomKeyRequest))]
[ProtoSerializable(typeof(proto.chat_mgr.GetChatSvrInfoByRoomKeyResponse))]
[ProtoSerializable(typeof(proto.chat.EnterRoomRequest))]
[ProtoSerializable(typeof(proto.chat.EnterRoomResponse))]
[ProtoSerializable(typeof(proto.chat.LeaveRoomRequest))]
[ProtoSerializable(typeof(proto.chat.LeaveRoomResponse))]
[ProtoSerializable(typeof(proto.chat.RoomCloseNotify))]
[ProtoSerializable(typeof(proto.chat.HeartBeatRequest))]
[ProtoSerializable(typeof(proto.chat.HeartBeatResponse))]
[ProtoSerializable(typeof(proto.chat.SendMessageRequest))]
[ProtoSerializable(typeof(proto.chat.SendMessageResponse))]
[ProtoSerializable(typeof(proto.chat.MessageNotify))]
[ProtoSerializable(typeof(proto.chat.AnnouncementNotify))]
[ProtoSerializable(typeof(proto.chat.SystemNotify))]
public sealed partial class Wire;
