namespace Mochuan.Client.Features.Share;

/// <param name="successCallBack">Called only when the link has really been handed over.</param>
public sealed record ShareViewData(ShareViewSourceType sourceType, Action<ShareViewSourceType>? successCallBack = null);
