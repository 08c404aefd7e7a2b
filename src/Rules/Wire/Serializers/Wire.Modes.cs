namespace Mochuan.Rules;

[ProtoSerializable(typeof(proto.ai_svr.GetAiGradeGfgRequest))]
[ProtoSerializable(typeof(proto.ai_svr.GetAiGradeGfgResponse))]
[ProtoSerializable(typeof(proto.ai_svr.GetAgainstAICountResponse))]
[ProtoSerializable(typeof(proto.ai_svr.GetAgainstAiPrivilegeInfoRequest))]
[ProtoSerializable(typeof(proto.ai_svr.GetAgainstAiPrivilegeInfoResponse))]
[ProtoSerializable(typeof(proto.ai_svr.PlayAgainstAiByGradeRequest))]
[ProtoSerializable(typeof(proto.ai_svr.PlayAgainstAiByGradeResponse))]
public sealed partial class Wire;
