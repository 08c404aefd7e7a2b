namespace Mochuan.Rules.Model;

/// <summary>What kind of game a record is of.</summary>
public enum PCChessBookType
{
    /// <summary>Ranked.</summary>
    SJJ = 1,

    /// <summary>Friendly.</summary>
    YYS = 2,

    /// <summary>Broadcast.</summary>
    ZB = 4,

    /// <summary>Commented.</summary>
    JJ = 5,

    /// <summary>Tournament.</summary>
    DS = 6,

    /// <summary>Match.</summary>
    BS = 7,

    /// <summary>Entered by hand.</summary>
    JiPu = 8,
}
