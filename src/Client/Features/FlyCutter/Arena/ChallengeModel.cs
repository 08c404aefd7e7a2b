using proto.challenge_mgr;

namespace Mochuan.Client.Features.FlyCutter;

/// <summary>How things stand in the arena, as its manager has last said.</summary>
public sealed class ChallengeModel
{
    List<RegisterUserInfo> challengers = [];

    public CHALLENGE_USER_STATE State { get; set; }

    public int RegisterCount { get; set; }

    /// <summary>The user's chance of playing next, in hundredths of a percent.</summary>
    public int Probability { get; set; }

    /// <summary>When the next game begins, in the world's time, and how long the whole wait is.</summary>
    public (double Time, int TotalSeconds) NextGame { get; set; }

    public double SecondsLeft => Math.Max(0, NextGame.Time - World.Current.Time);

    /// <summary>The registered challengers, highest score first.</summary>
    public IEnumerable<RegisterUserInfo> Userinfolist => challengers.OrderByDescending(user => user.score ?? 0);

    /// <summary>The share of games won, in whole percent.</summary>
    public static string WinRateText(int wins, int losses) =>
        wins + losses < 1 ? "--" : $"{Math.Round(100m * wins / (wins + losses), MidpointRounding.ToEven)}%";

    public void Add(List<RegisterUserInfo> all) => challengers = all;

    public void Change(REGISTER_LIST_OPT opt, RegisterUserInfo info)
    {
        var index = challengers.FindIndex(user => user.uid == info.uid);
        if (opt == REGISTER_LIST_OPT.LIST_DEL && index >= 0)
            challengers.RemoveAt(index);
        else if (opt is REGISTER_LIST_OPT.LIST_ADD or REGISTER_LIST_OPT.USER_INFO_CHANGE && index >= 0)
            challengers[index] = info;
        else if (opt == REGISTER_LIST_OPT.LIST_ADD)
            challengers.Add(info);
    }
}
