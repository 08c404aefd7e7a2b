namespace Mochuan.Rules;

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
[ProtoSerializable(typeof(pos_judge_svr.NewOrlenReplayListRequest))]
[ProtoSerializable(typeof(pos_judge_svr.NewOrlenReplayListResponse))]
public sealed partial class Wire;
