namespace Mochuan.Client.App.Sound;

/// <summary>Plays sounds by their names in <see cref="GameResPath"/>. Callers look at the user's sound settings first.</summary>
public sealed class ShareSounds : SingletonBase<ShareSounds>, IDisposable
{
    const double SecondsUntilRest = 10;

    readonly Random chance = new();
    readonly Lazy<SoundDevice?> device = new(SoundDevice.Open);

    /// <summary>Everything happens in order and off the window's thread: opening the device takes a moment.</summary>
    Task work = Task.CompletedTask;
    DelayedCall? rest;
    Voice? music;

    /// <summary>Plays a sound over whatever else is heard.</summary>
    public void PlaySound(string name) => Play(name, new Voice(loops: false));

    /// <summary>Plays a piece again and again, until it is stopped.</summary>
    public void PlayMusic(string name)
    {
        if (music is null)
            Play(name, music = new Voice(loops: true));
    }

    public void StopMusic()
    {
        music?.Stop();
        music = null;
    }

    public void Dispose() => Do(() => device.Value?.Dispose());

    void Play(string name, Voice voice)
    {
        Do(() =>
        {
            if (device.Value is not { } open)
                return;
            voice.Samples = SoundBank.Make(name, chance);
            open.Play(voice);
        });
        rest ??= World.Current.Root.Repeat(SecondsUntilRest, SecondsUntilRest, () => Do(() => device.Value?.RestIfSilent()));
    }

    void Do(Action action) => work = work.ContinueWith(_ => action(), TaskScheduler.Default);
}
