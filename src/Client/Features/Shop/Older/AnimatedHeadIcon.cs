namespace Mochuan.Client.Features.Shop;

/// <summary>Shows the frames of an avatar one after the other, from the first whenever it is enabled.</summary>
/// <param name="playSpeed">Seconds for which each frame stays.</param>
public sealed class AnimatedHeadIcon(Picture image, IReadOnlyList<string> frames, double playSpeed) : Component
{
    DelayedCall? animation;

    protected override void OnEnabled()
    {
        var shown = 0;
        if (frames.Count > 0)
            animation = Repeat(0, playSpeed, () => image.Address = frames[shown++ % frames.Count]);
    }

    protected override void OnDisabled() => animation?.Stop();
}
