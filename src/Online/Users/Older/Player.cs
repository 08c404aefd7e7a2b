namespace Mochuan.Online;

/// <summary>A user with what the lobby grants them.</summary>
public sealed record Player : PlayerEntry
{
    public const int MAX_ROOM_NUM = 10;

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

    /// <summary>The player that was picked from a list.</summary>
    public static Player selePlayer { get; set; } = new();

    /// <summary>Where the user was on the way to when the lobby broke off.</summary>
    public static int WantToServer { get; set; }
    public static int WantToRoom { get; set; }
    public static bool WantToAutoInvite { get; set; }

    public override bool canInvite { get; set; } = true;
    public string gradeLabel { get; set; } = "";
    public string countryLabel { get; set; } = "";

    /// <summary>The name and the gender on the account of the messaging app.</summary>
    public string yp_nickname { get; set; } = "";
    public string yp_gender { get; set; } = "";

    public string clubName { get; set; } = "";
    public int clubPosId { get; set; }
    public long money1 { get; set; }
    public long MoneyRecord { get; set; }
    public int activity { get; set; }

    /// <summary>Results of one kind of game, or of one period.</summary>
    public PerfromanceRecord promotionPerf { get; set; }
    public PerfromanceRecord friendlyPerf { get; set; }
    public PerfromanceRecord betPerf { get; set; }
    public PerfromanceRecord matchPerf { get; set; }
    public PerfromanceRecord currPerf { get; set; }
    public PerfromanceRecord gradeTotalPerf { get; set; }

    public int serverId { get; set; }
    public int serverVersion { get; set; }
    public int roomLocInfoCount { get; set; }
    public RoomLocInfo[] roomLocInfo { get; } = new RoomLocInfo[MAX_ROOM_NUM];
    public int exitToHallCount { get; set; }
    public int regPromptCount { get; set; }
    public hash_map<long, int> m_mapTodayPromotionInfo { get; } = new();
    public vector<long> m_vecTmpBlackNames { get; } = new();

    public void addToBlackNames(long id) => m_vecTmpBlackNames.push_back(id);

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
