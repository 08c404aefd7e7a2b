namespace Mochuan.Client.Features.Share;

/// <summary>What the share window was opened for.</summary>
public enum ShareViewSourceType
{
    other = 0,
    OrlenScore = 1,
    Lad = 2,
    LadIsAnswer = 3,
    ScreenShot = LadIsAnswer,
}
