namespace Mochuan.Rules.Model;

/// <summary>What the older lists know of a player.</summary>
public partial record PlayerInfo
{
    /// <summary>The titles that <see cref="occupation"/> names.</summary>
    protected const int Professional = 1, GoldChampion = 2, Amateur = 3, SilverChampion = 4, IronChampion = 5;

    public int clubId { get; set; }

    public bool IsProfessionalRealName => new Grade(grade).GetSection == GradeSection.GS_P;
    public bool IsProfessionalChampion => occupation is GoldChampion or SilverChampion;
    public bool IsProfessional => IsProfessionalRealName || IsProfessionalChampion || occupation is Professional or IronChampion;

    /// <summary>A professional of the ninth dan, be it the professional or the amateur one.</summary>
    public bool IsP9 => IsProfessional && new Grade(grade) is { GetSection: not GradeSection.GS_K, GetValue: 9 };
    public bool IsA9 => occupation == Amateur && new Grade(grade) == new Grade(GradeSection.GS_D, 9);

    public PLAYER_SORT_OCCUPATION GetSortOccupation => occupation switch
    {
        GoldChampion => PLAYER_SORT_OCCUPATION.PO_WORLD_CHAMPION,
        SilverChampion => PLAYER_SORT_OCCUPATION.PO_NATIONAL_CHAMPION,
        Professional => PLAYER_SORT_OCCUPATION.PO_OCCUPATION,
        IronChampion => PLAYER_SORT_OCCUPATION.PO_AMATEUR_CHAMPION,
        Amateur => PLAYER_SORT_OCCUPATION.PO_AMATEUR,
        _ => PLAYER_SORT_OCCUPATION.PO_NORMAL,
    };

    /// <summary>What a game keeps of a row of a list; an empty record for none.</summary>
    public static PlayerInfo fromPlayerEntry(PlayerEntry? entry) => entry is null ? new() : new(entry);

    /// <summary>Another's name, grade and picture under this id, without gender, badges and membership.</summary>
    public static PlayerInfo fromPlayerInfo(long id, PlayerInfo? info) => info is null ? new() { id = id } : new(info)
    {
        id = id,
        ai = 0,
        gender = 0,
        ye6 = 0,
        fly_occupation = 0,
        member_type = 0,
        member_expire_time = 0,
    };
}
