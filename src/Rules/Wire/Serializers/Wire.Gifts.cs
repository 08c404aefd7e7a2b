namespace Mochuan.Rules;

[ProtoSerializable(typeof(proto.champion.GetGiftListRequest))]
[ProtoSerializable(typeof(proto.champion.GetGiftListResponse))]
[ProtoSerializable(typeof(proto.champion.BuyAndPresentRequest))]
[ProtoSerializable(typeof(proto.champion.BuyAndPresentResponse))]
[ProtoSerializable(typeof(proto.champion.GetPresentHistoryRequest))]
[ProtoSerializable(typeof(proto.champion.GetPresentHistoryResponse))]
[ProtoSerializable(typeof(proto.champion.GetGiftConfigRequest))]
[ProtoSerializable(typeof(proto.champion.GetGiftConfigResponse))]
[ProtoSerializable(typeof(proto.champion.GetGameTopListRequest))]
[ProtoSerializable(typeof(proto.champion.GetGameTopListResponse))]
[ProtoSerializable(typeof(proto.champion.GetGamePresentSumRequest))]
[ProtoSerializable(typeof(proto.champion.GetGamePresentSumResponse))]
[ProtoSerializable(typeof(proto.champion.GetPresentRoomKeyResponse))]
[ProtoSerializable(typeof(proto.champion.PresentNotify))]
[ProtoSerializable(typeof(proto.champion.GameUserScoreChangeNotify))]
public sealed partial class Wire;
