namespace Mochuan.Client.Features.Lad;

/// <summary>What the library's list screen shows.</summary>
public enum LADListstatus
{
    /// <summary>The nine levels.</summary>
    LadList,

    /// <summary>The tower of one level.</summary>
    RushList,
    MyLADList,

    /// <summary>The positions whose solution the user has asked for.</summary>
    PhotoSolving,

    /// <summary>One of those positions.</summary>
    PhotoList,
}
