using ProtoBuf;

namespace Mochuan.Client.Net;

[ProtoSerializable(typeof(proto.shop.M_GetQivBalanceRequest))]
[ProtoSerializable(typeof(proto.shop.M_GetQivBalanceResponse))]
[ProtoSerializable(typeof(proto.shop.M_GetHomePagePopupGoodsCfgRequest))]
[ProtoSerializable(typeof(proto.shop.M_GetHomePagePopupGoodsCfgResponse))]
public sealed partial class Wire;
