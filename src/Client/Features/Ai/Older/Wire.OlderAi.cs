using ProtoBuf;

namespace Mochuan.Client.Net;

[ProtoSerializable(typeof(proto.CurveReq))]
[ProtoSerializable(typeof(proto.CurveResp))]
[ProtoSerializable(typeof(proto.RecommendReq))]
[ProtoSerializable(typeof(proto.RecommendResp))]
[ProtoSerializable(typeof(proto.CurveTimesReq))]
[ProtoSerializable(typeof(proto.CurveTimesResp))]
[ProtoSerializable(typeof(proto.Man_RecommendReq))]
[ProtoSerializable(typeof(proto.Man_RecommendResp))]
[ProtoSerializable(typeof(proto.OrlenScoreExchangeTimesNotify))]
[ProtoSerializable(typeof(proto.EssenceShareReq))]
public sealed partial class Wire;
