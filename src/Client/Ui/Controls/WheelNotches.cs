namespace Mochuan.Client.Ui;

/// <summary>Counts the whole notches that a wheel turns. A touch pad sends small parts of a notch, which add up.</summary>
public sealed class WheelNotches
{
    double turned;

    /// <returns>Positive towards the user, which leads on; negative leads back.</returns>
    public int Turn(PointerWheelEventArgs e)
    {
        turned -= e.Delta.Y;
        var notches = (int)turned;
        turned -= notches;
        return notches;
    }
}
