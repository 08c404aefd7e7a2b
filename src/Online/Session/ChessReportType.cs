namespace Mochuan.Online;

/// <summary>The lists of AI reports that can open a game record.</summary>
public enum ChessReportType
{
    NULL = -1,
    FuPan,
    FuPanPro,
    JingJie,
    AllJingJie,
    AiCoach,
}
