using proto.magic_emoji;

namespace Mochuan.Client.Features.Play;

/// <summary>One emoji on its way from the sender's avatar. Dizziness and fire land on the receiver; the others stop beside the sender.</summary>
sealed class MagicFlight(Canvas sky, PlayerSide sender, EMOJI_ID emoji) : Component
{
    const double Size = 96, ArcHeight = 64, ShareOfTheWay = 0.36;
    const double FadeSeconds = 0.2, FlightSeconds = 0.9, StaySeconds = 2.6, BombSeconds = 3.4, BurstSeconds = 0.4;

    readonly Picture picture = new() { Name = "MagicFace", Address = QivGameMagicView.Address((int)emoji), Width = Size, Height = Size };
    double seconds;

    bool IsFire => emoji == EMOJI_ID.EMOJI_PENHUO;

    double Length => IsFire ? BombSeconds + BurstSeconds : StaySeconds;

    protected override void OnCreated()
    {
        sky.Children.Add(picture);
        Place();
    }

    protected override void OnUpdate()
    {
        seconds += World.DeltaTime;
        if (seconds < Length)
            Place();
        else
            Object.Destroy();
    }

    protected override void OnDestroyed() => sky.Children.Remove(picture);

    void Place()
    {
        var isCalm = Stage.GetIsCalm(sky);
        var flown = isCalm ? 1 : 1 - Math.Pow(1 - Math.Min(1, seconds / FlightSeconds), 3);
        var reach = IsFire || emoji == EMOJI_ID.EMOJI_SHAOZI ? 1 : ShareOfTheWay;
        var fromTheLeft = sender == PlayerSide.Own ? flown * reach : 1 - flown * reach;
        Canvas.SetLeft(picture, sky.Width * fromTheLeft - Size / 2);
        Canvas.SetTop(picture, -ArcHeight * reach * Math.Sin(Math.PI * flown) - Size / 2);
        picture.Opacity = Math.Min(1, Math.Min(seconds / FadeSeconds, (Length - seconds) / (IsFire ? BurstSeconds : FadeSeconds)));
        if (isCalm)
            return;

        var sway = Math.Sin(seconds * 2 * Math.PI);
        var scale = IsFire ? 1 + 0.06 * sway + Math.Max(0, seconds - BombSeconds) / BurstSeconds : 1;
        picture.RenderTransform = new MatrixTransform(Matrix.CreateScale(scale, scale) * Matrix.CreateRotation(IsFire ? 0 : 0.14 * sway));
    }
}
