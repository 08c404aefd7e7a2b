namespace Mochuan.Rules.Model;

/// <summary>What users may say and show of themselves.</summary>
public static class ProfileTerms
{
    /// <summary>The avatar number of a user who has sent a picture.</summary>
    public const int OwnPicture = -1;

    public const int LongestSignature = 15;
}
