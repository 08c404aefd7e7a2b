namespace Mochuan.Rules;

/// <summary>What a user finds on opening a red packet. The server's other codes are refusals.</summary>
public enum RedPacketState
{
    Destroyed = 1,
    Waiting = 2,
    Expired = 3,
    Empty = 4,
    Grabbed = 5,
    MissedThisTime = 12,
    Missed = 13,
}
