namespace Mochuan.Client.Ui;

/// <summary>How far a task's reward is.</summary>
public enum ClaimState
{
    Open,
    Ready,
    Claimed,
}
