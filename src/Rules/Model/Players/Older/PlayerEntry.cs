namespace Mochuan.Rules.Model;

/// <summary>A player as a row of a list, with standing and membership. A game takes it as it is.</summary>
public record PlayerEntry : PlayerInfo
{
    const int ORCHID_LEVEL_MASK = 0xff, ORCHID_BIT = 0x100, ORCHID_YEAR_BIT = 0x200, ORCHID_SUPER_BIT = 0x400;

    int oldGrade = UNGRADED;

    public enum PlayerStatus
    {
        PS_IDLE = 0,
        PS_PLAYING = 1,
        PS_WATCHING = 2,
    }

    public virtual bool canInvite { get; set; }
    public int ranking { get; set; }
    public int rankingPoint { get; set; }
    public int mochuanPoint { get; set; }
    public PlayerStatus status { get; set; }
    public PerfromanceRecord totalPerf { get; set; }
    public int totalWon => totalPerf.win;
    public int totalLost => totalPerf.lose;
    public long money2 { get; set; }

    /// <summary>The sign of the zodiac, from 0 to 11.</summary>
    public int shengxiao { get; set; }

    /// <summary>Whether this is a moderator of the service, and of which rank.</summary>
    public bool gm { get; set; }
    public int gm_level { get; set; }
    public bool isGuest { get; set; }

    /// <summary>Unix seconds.</summary>
    public ulong member_end_date { get; set; }

    /// <summary>Whether the user is told when this friend comes online or begins a game.</summary>
    public int online_notice { get; set; }
    public int play_notice { get; set; }

    /// <summary>The level of the membership and its kind, in one word.</summary>
    public int vip_level { get; set; }

    public int orchid_level => vip_level & ORCHID_LEVEL_MASK;
    public bool is_orchid => (vip_level & ORCHID_BIT) != 0;
    public bool is_year_orchid => (vip_level & ORCHID_YEAR_BIT) != 0;
    public bool is_super_orchid => (vip_level & ORCHID_SUPER_BIT) != 0;

    public string getDisplayName => nickname != "" ? nickname : username;

    /// <summary>The weight of the player's title: the higher, the further up in a list.</summary>
    public int get_occupation_level => occupation switch
    {
        GoldChampion => 11,
        SilverChampion => 10,
        Professional => 9,
        IronChampion => 8,
        Amateur => 7,
        _ => 0,
    };

    /// <summary>This row brought up to date by another. It keeps its ranking points and, unless all is taken, its notices.</summary>
    public PlayerEntry fromPlayerEntry(PlayerEntry entry, bool bAll) =>
        (entry with { rankingPoint = rankingPoint, member_type = 0, oldGrade = oldGrade }).fromFriendEntry(bAll ? entry : this);

    /// <summary>This row with the notices of a friend's.</summary>
    public PlayerEntry fromFriendEntry(PlayerEntry entry) => this with { online_notice = entry.online_notice, play_notice = entry.play_notice };

    /// <summary>The grade by which the row was sorted last.</summary>
    public int getAutoSortFactors(bool update)
    {
        var sortedBy = oldGrade;
        if (update)
            oldGrade = grade;
        return sortedBy;
    }
}
