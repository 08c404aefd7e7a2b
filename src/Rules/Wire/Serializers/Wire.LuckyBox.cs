using ProtoBuf;

namespace Mochuan.Rules;

[ProtoSerializable(typeof(lucky_box_svr.FetchLuckyBoxAwardRequest))]
[ProtoSerializable(typeof(lucky_box_svr.FetchLuckyBoxAwardResponse))]
[ProtoSerializable(typeof(lucky_box_svr.FetchLuckyBoxInfoRequest))]
[ProtoSerializable(typeof(lucky_box_svr.FetchLuckyBoxInfoResponse))]
[ProtoSerializable(typeof(lucky_box_svr.LuckyBoxAwardNotify))]
[ProtoSerializable(typeof(lucky_box_svr.LuckyBoxAwardPromptNotify))]
[ProtoSerializable(typeof(lucky_box_svr.LuckyBoxBigAwardNotify))]
[ProtoSerializable(typeof(lucky_box_svr.LuckyBoxInfoChangeNotify))]
[ProtoSerializable(typeof(lucky_box_svr.LuckyBoxRoundStartNotify))]
[ProtoSerializable(typeof(lucky_box_svr.LuckyBoxSvrMgrClientMsg))]
[ProtoSerializable(typeof(lucky_box_svr.PagingFetchLuckyBoxRankListResponse))]
[ProtoSerializable(typeof(lucky_box_svr.SubscribeLuckyBoxInfoChangeRequest))]
[ProtoSerializable(typeof(lucky_box_svr.SubscribeLuckyBoxInfoChangeResponse))]
[ProtoSerializable(typeof(lucky_box_svr.UnsubscribeLuckyBoxInfoChangeRequest))]
[ProtoSerializable(typeof(lucky_box_svr.UnsubscribeLuckyBoxInfoChangeResponse))]
[ProtoSerializable(typeof(lucky_box_svr.UsedBoxNumOrderChangeNotify))]
[ProtoSerializable(typeof(lucky_box_svr.UseLuckyBoxRequest))]
[ProtoSerializable(typeof(lucky_box_svr.UseLuckyBoxResponse))]
public sealed partial class Wire;
