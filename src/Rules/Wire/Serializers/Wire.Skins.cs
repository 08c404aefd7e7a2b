namespace Mochuan.Rules;

[ProtoSerializable(typeof(proto.skin_svr.GetSkinInfoRequest))]
[ProtoSerializable(typeof(proto.skin_svr.GetSkinInfoResponse))]
[ProtoSerializable(typeof(proto.skin_svr.SelectSkinRequest))]
[ProtoSerializable(typeof(proto.skin_svr.SelectSkinResponse))]
[ProtoSerializable(typeof(proto.skin_svr.GetUsingSkinRequest))]
[ProtoSerializable(typeof(proto.skin_svr.GetUsingSkinResponse))]
[ProtoSerializable(typeof(proto.skin_svr.SetOptionsRequest))]
[ProtoSerializable(typeof(proto.skin_svr.SetOptionsResponse))]
[ProtoSerializable(typeof(proto.skin_svr.GetOptionsRequest))]
[ProtoSerializable(typeof(proto.skin_svr.GetOptionsResponse))]
public sealed partial class Wire;
