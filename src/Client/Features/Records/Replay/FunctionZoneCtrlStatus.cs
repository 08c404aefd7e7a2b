namespace Mochuan.Client.Features.Records;

/// <summary>What the replay page shows below its board: the pages of the switch "FunctionZone".</summary>
public enum FunctionZoneCtrlStatus
{
    Default = 0,
    JieShuo = 1,
    Winrate = 2,
    BlunderAnalysis = 3,
    PerformLevel = 4,
    OrLen = 5,
    QiLi = 6,
    OpenAiCoachQiLi = 7,
    OpenAiCoachAnalysis = 8,
    GuideOpenAiCoachPerformLevel = 9,
}
