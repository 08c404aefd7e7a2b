namespace Mochuan.Client.Features.Lad;

/// <summary>What the practice screen is open for.</summary>
public enum SiHuoTiChallengeStatus
{
    /// <summary>Plain practice.</summary>
    unKnow = 0,

    /// <summary>A challenge is running.</summary>
    ing = 1,

    /// <summary>The problems of a finished challenge are looked at again.</summary>
    End = 2,
}
