namespace Mochuan.Rules.Model;

/// <summary>The groups of a list of players, by their titles.</summary>
public enum PLAYER_SORT_OCCUPATION
{
    PO_NORMAL = 0,
    PO_WORLD_CHAMPION = 1,
    PO_NATIONAL_CHAMPION = 2,
    PO_OCCUPATION = 3,
    PO_AMATEUR_CHAMPION = 4,
    PO_AMATEUR = 5,
}
