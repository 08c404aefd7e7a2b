namespace Mochuan.Client.Ui;

/// <summary>Shows a panel through one mask after another, once; the last one stays.</summary>
public sealed class PanelMaskAccount(Visual panel, IReadOnlyList<IBrush> frames, double delay = 0, double framesPerSecond = 25) : Component
{
    double startTime;

    protected override void OnCreated() => startTime = World.Time + delay;

    protected override void OnUpdate()
    {
        if (World.Time >= startTime && frames.Count > 0)
            panel.OpacityMask = frames[(int)Math.Min(frames.Count - 1, (World.Time - startTime) * framesPerSecond)];
    }
}
