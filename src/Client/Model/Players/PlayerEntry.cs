namespace Mochuan.Client.Model;

/// <summary>A player as a row of a list, with standing and membership. A game takes it as it is.</summary>
public record PlayerEntry : PlayerInfo
{
    const int ORCHID_LEVEL_MASK = 0xff, ORCHID_BIT = 0x100, ORCHID_YEAR_BIT = 0x200, ORCHID_SUPER_BIT = 0x400;

    public int rankingPoint { get; set; }
    public int mochuanPoint { get; set; }
    public PerfromanceRecord totalPerf { get; set; }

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
}
