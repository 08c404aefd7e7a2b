namespace Mochuan.Client.Features.Play;

/// <summary>Asks again for what has failed, each time after a longer pause: a server in trouble is not asked without end.</summary>
public sealed class GrowingPause(Action ask)
{
    const double First = 1, Longest = 30;

    double pause, earliest;
    bool isWaiting;

    /// <summary>Asks at once after a quiet time, otherwise as soon as the pause since the last time is over.</summary>
    public void Ask()
    {
        if (isWaiting)
            return;
        var now = World.Current.Time;
        if (now > earliest + pause)
            pause = 0;
        isWaiting = now < earliest;
        if (isWaiting)
            UserSession.Current.Delay(earliest - now, AskNow);
        else
            AskNow();
    }

    void AskNow()
    {
        isWaiting = false;
        pause = pause == 0 ? First : Math.Min(pause * 2, Longest);
        earliest = World.Current.Time + pause;
        // Though a click of the user's may have failed just now: he has read so.
        World.Current.RunFor(Push.OfTheGame, ask);
    }
}
