namespace Mochuan.Client.Login;

/// <summary>How long until another verification code can be sent. It runs on whichever page asks next.</summary>
public sealed class CodeCountdown : SingletonBase<CodeCountdown>
{
    const double Pause = 60;

    double over;

    /// <summary>Whole seconds; 0 when a code can be sent.</summary>
    public int Seconds => (int)Math.Ceiling(Math.Max(0, over - World.Current.Time));

    public void Start() => over = World.Current.Time + Pause;

    /// <summary>No code was sent: the next one can be had at once.</summary>
    public void Stop() => over = 0;
}
