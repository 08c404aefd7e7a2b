namespace Mochuan.Client.Model;

/// <summary>A user with what the lobby grants them.</summary>
public sealed record Player : PlayerEntry
{
    const int GoldMember = 1, WhiteGoldMember = 2;

    /// <summary>The signed-in user.</summary>
    public static Player thePlayer
    {
        get
        {
            var self = UserInfoData.Inst.Self;
            return new()
            {
                id = self.uid,
                username = self.englishname,
                nickname = self.userName,
                grade = self.dan,
                country = self.country,
                occupation = self.occupation,
                totalPerf = new(self.totalwin, self.totallost, 0),
            };
        }
    }

    /// <summary>The latest results: "+" a win, "-" a loss.</summary>
    public string lastPerf { get; set; } = "";

    public PerfromanceRecord GetLastPerfStat() => new(lastPerf.Count('+'), lastPerf.Count('-'), 0);

    /// <summary>Professionals and titled amateurs are members without paying.</summary>
    public override int member_type =>
        IsProfessional ? WhiteGoldMember : base.member_type == 0 && occupation == Amateur ? GoldMember : base.member_type;

    /// <summary>How many studies a game allows.</summary>
    public int research_count => member_type switch { WhiteGoldMember => 5, GoldMember => 3, _ => 1 };

    public int audioType { get; set; }

    public bool canAudio => audioType is >= 1 and <= 100;
}
