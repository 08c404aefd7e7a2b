namespace Mochuan.Rules;

[ProtoSerializable(typeof(proto.EssenceQipu))]
[ProtoSerializable(typeof(proto.EssenceMenuReq))]
[ProtoSerializable(typeof(proto.EssenceMenuResp))]
[ProtoSerializable(typeof(proto.EssenceSearchQipuReq))]
[ProtoSerializable(typeof(proto.EssenceSearchQipuResp))]
public sealed partial class Wire;
