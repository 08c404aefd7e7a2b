namespace Mochuan.Rules;

[ProtoSerializable(typeof(proto.chessbook.AddRecordChessbookRequest))]
[ProtoSerializable(typeof(proto.chessbook.AddRecordChessbookResponse))]
public sealed partial class Wire;
