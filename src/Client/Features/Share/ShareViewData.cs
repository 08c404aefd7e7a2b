namespace Mochuan.Client.Features.Share;

/// <param name="successCallBack">Called only when the link has really been handed over.</param>
public sealed record ShareViewData(ShareViewSourceType sourceType, Action<ShareViewSourceType>? successCallBack = null)
{
    /// <summary>For a link whose card has another title at each target.</summary>
    public Func<SharePlatform, string>? TitleFor { get; init; }
}
