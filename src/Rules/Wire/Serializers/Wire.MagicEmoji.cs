namespace Mochuan.Rules;

[ProtoSerializable(typeof(proto.magic_emoji.GetMagicEmojiInfoRequest))]
[ProtoSerializable(typeof(proto.magic_emoji.GetMagicEmojiInfoResponse))]
[ProtoSerializable(typeof(proto.magic_emoji.SendMagicEmojiRequest))]
[ProtoSerializable(typeof(proto.magic_emoji.SendMagicEmojiResponse))]
[ProtoSerializable(typeof(proto.magic_emoji.SendMagicEmojiNotify))]
public sealed partial class Wire;
