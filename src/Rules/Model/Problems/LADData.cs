namespace Mochuan.Rules.Model;

/// <summary>A problem of the library. Problem 30007 is the seventh of level 3.</summary>
public sealed record LADData(int ques_id, string content)
{
    public const int IdsPerLevel = 10000;

    public int stars { get; set; }

    /// <summary>Not 0 while a bounty is on the problem.</summary>
    public long rewardId { get; init; }

    public bool IsSolvedByFriend { get; init; }

    /// <summary>Who has solved the problem, or paid for its answer, sees it again for nothing.</summary>
    public bool KnowsAnswer { get; set; }

    public int Number => ques_id % IdsPerLevel;
}
