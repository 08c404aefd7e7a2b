namespace Mochuan.Client.Features.Shop;

/// <summary>What is reported of an advert: that it was watched, offered or asked for.</summary>
public enum AdwatchRequestType
{
    AdWatchReportRequest = 0,
    AdwatchPopupReportRequest = 1,
    AdwatchClickReportRequest = 2,
}
