namespace Mochuan.Client.App.Sound;

/// <summary>Sounds of which only one is heard at a time: entrances into a room, and the slider of a stake.</summary>
public sealed class AudioManager : SingletonBase<AudioManager>
{
    Voice? last;
    double lastEnds;

    /// <summary>While the last sound is still heard, the new one either cuts it off or is dropped.</summary>
    public static void PlayAudio(string name, bool isStopLast) => Inst.Play(name, isStopLast);

    void Play(string name, bool isStopLast)
    {
        var now = World.Current.Time;
        if (!isStopLast && now < lastEnds)
            return;
        last?.Stop();
        last = ShareSounds.Inst.Play(name);
        lastEnds = now + SoundBank.Seconds(name);
    }
}
