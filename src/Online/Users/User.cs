using proto.userinfo;

namespace Mochuan.Online;

/// <summary>One account of the service: the signed-in user, or one that was looked up.</summary>
public sealed partial class User
{
    // Identity and names

    public uint uid { get; set; }

    public uint gameuin { get; set; }

    public int AccountType { get; set; }

    /// <summary>Unix seconds.</summary>
    public int registertime { get; set; }

    public string userName { get; set; } = "";

    /// <summary>The name for viewers of other countries.</summary>
    public string englishname { get; set; } = "";

    public string signature { get; set; } = "";

    // The account linked to this one

    public string surename { get; set; } = "";

    public int suregrade { get; set; }

    public string sureuid { get; set; } = "";

    // The outside account of a login through a web page

    public string VSDKNickName { get; set; } = "";

    public string VSDKHeaderUrl { get; set; } = "";

    // Grade and certification

    /// <summary>0-17 kyu, 18-35 amateur dan, 100-117 professional dan, 200-202 beginner.</summary>
    public int dan { get; set; }

    /// <summary>One of <see cref="CountryCode"/>.</summary>
    public int country { get; set; }

    public byte gender { get; set; }

    /// <summary>1 professional, 2 and 4 champions, 3 and 5 certified amateurs.</summary>
    public int occupation { get; set; }

    public int occupation_additional { get; set; }

    public int ai { get; set; }

    public int ye6 { get; set; }

    public int mark { get; set; }

    public int flyCutOccupation { get; set; }

    // Money

    public long qivMoney { get; set; }

    /// <summary>Empty until the service has told of this user: nobody's coins seem to be gone.</summary>
    public string CoinsShown => isDescribed || qivMoney != 0 ? StringHelper.FormatMoneyWithSuffix(qivMoney) : "";

    public long diamond { get; set; }

    public int money_level { get; set; }

    // Results

    public int totalwin { get; set; }

    public int totallost { get; set; }

    public int totalequal { get; set; }

    public int match_win { get; set; }

    public int match_lost { get; set; }

    public string last_perf { get; set; } = "";

    /// <summary>Recent ranked games, "1" won and "0" lost.</summary>
    public string recent { get; set; } = "";

    public string recent_occ { get; set; } = "";

    public int recentwin_occ { get; set; }

    public int recentlose_occ { get; set; }

    /// <summary>Games still to win for two grades up and one up, to lose for one down and two down; 0 where the rule does not apply.</summary>
    public IReadOnlyList<int> nCondition { get; set; } = new int[4];

    /// <summary>The same for the fly-cutter grade.</summary>
    public IReadOnlyList<int> nConditionF { get; set; } = new int[4];

    public UserFlyCutterInfo userFlyCutterInfo { get; set; } = new();

    public GradeUpDown fly_cutter_grade_up_down { get; set; } = new();

    // Pictures

    public int avatarid { get; set; }

    public int avatar_md5 { get; set; }

    public string avatar_url { get; set; } = "";

    public string platalbumUrl { get; set; } = "";

    /// <summary>The medal of the play-style test.</summary>
    public string medalUrl { get; set; } = "";

    // Others

    public int friendtype { get; set; }

    public int fansnum { get; set; }

    public int follow_count { get; set; }

    public IReadOnlyList<UserRankInfoData> rankDataList { get; set; } = [];

    public bool display_champion_rank { get; set; }

    // Membership; the end dates and the server's clock are Unix seconds

    public int member_type { get; set; }

    public long member_end_date { get; set; }

    /// <summary>1 for a study member.</summary>
    public int brass_member_type { get; set; }

    public long brass_member_end_date { get; set; }

    public long server_time { get; set; }

    // Where the user is now

    /// <summary>1 online, 2 playing, 3 watching.</summary>
    public int state { get; set; }

    public int svr_type { get; set; }

    public int svr_id { get; set; }

    public int room_id { get; set; }

    public int create_time { get; set; }
}
