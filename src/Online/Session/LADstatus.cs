namespace Mochuan.Online;

/// <summary>How the life-and-death problem screen is used.</summary>
public enum LADstatus
{
    Edit,
    Rush,
    Preview,
    PhotoDiscern,
    Reward,
    MyLAD,
}
