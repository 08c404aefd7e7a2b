namespace Mochuan.Client.Features.Play;

/// <summary>What stands between the two players; the page of the switch "CenterType".</summary>
public enum CenterType
{
    Plain = 0,
    Support = 1,
    Captures = 2,
    OpponentHistory = 3,
}
