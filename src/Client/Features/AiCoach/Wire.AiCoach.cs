using ProtoBuf;

namespace Mochuan.Client.Net;

[ProtoSerializable(typeof(proto.ai_coach_svr.GetAiCoachVipInfoRequest))]
[ProtoSerializable(typeof(proto.ai_coach_svr.GetAiCoachVipInfoResponse))]
public sealed partial class Wire;
