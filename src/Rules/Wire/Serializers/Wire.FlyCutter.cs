namespace Mochuan.Rules;

[ProtoSerializable(typeof(proto.game.CapitalMultiRequest))]
[ProtoSerializable(typeof(proto.game.CapitalMultiResponse))]
[ProtoSerializable(typeof(proto.game.CapitalMultiNotify))]
[ProtoSerializable(typeof(proto.game.FlyCutterAdvanceAlertNotify))]
[ProtoSerializable(typeof(proto.game.SetPieceAgainPromptNotify))]
[ProtoSerializable(typeof(proto.game.GameJudgingStateNotify))]
[ProtoSerializable(typeof(proto.item_mgr.ObtainMultiFreeRequest))]
[ProtoSerializable(typeof(proto.item_mgr.ObtainMultiFreeResponse))]
[ProtoSerializable(typeof(proto.item_mgr.GetMultiFreeRequest))]
[ProtoSerializable(typeof(proto.item_mgr.GetMultiFreeResponse))]
public sealed partial class Wire;
