namespace Mochuan.Client.App.Sound;

/// <summary>Plays sounds by their names in <see cref="GameResPath"/>. Callers look at the user's sound settings first.</summary>
public sealed partial class ShareSounds : SingletonBase<ShareSounds>, IDisposable
{
    const double SecondsUntilRest = 10;

    readonly Random chance = new();
    readonly Dictionary<string, Voice> effects = [];
    readonly Lazy<SoundDevice?> device = new(SoundDevice.Open);

    /// <summary>Everything happens in order and off the window's thread: opening the device takes a moment.</summary>
    Task work = Task.CompletedTask;
    DelayedCall? rest;
    Voice? music;

    /// <summary>The effects that the user has been played so far.</summary>
    public IReadOnlyCollection<string> Effects => effects.Keys;

    /// <summary>Plays an effect. One that comes again while it is still heard begins anew instead of piling up.</summary>
    public void PlaySound(string name)
    {
        effects.GetValueOrDefault(name)?.Stop();
        effects[name] = Play(name);
    }

    /// <summary>Plays a sound to its end, over whatever else is heard.</summary>
    public void PlaySoundOnce(string name) => Play(name);

    /// <summary>While the user has the music on, all buttons are heard, too.</summary>
    public void InitButtonSound(Interactive stage) => stage.AddHandler(Button.ClickEvent, (_, click) =>
    {
        if (XmlSetting.Inst.m_bMusic)
            PlaySoundOnce((click.Source as Visual)?.FindAncestorOfType<ScrollViewer>() is null ? GameResPath.ButtonClick : GameResPath.ScrollButtonClick);
    }, handledEventsToo: true);

    /// <summary>Plays the background music, or ends it, as the user has set.</summary>
    public void FollowMusicSetting()
    {
        if (XmlSetting.Inst.m_bMusic)
            PlayMusic(GameResPath.RoomMusicRes);
        else
            StopMusic();
    }

    /// <summary>Plays a piece again and again, until it is stopped.</summary>
    public void PlayMusic(string name) => (music ??= Play(name, loops: true)).IsPaused = false;

    public void StopMusic()
    {
        music?.Stop();
        music = null;
    }

    public void Dispose() => Enqueue(() =>
    {
        if (device.IsValueCreated)
            device.Value?.Dispose();
    });

    internal Voice Play(string name, bool loops = false)
    {
        var voice = new Voice(loops);
        Enqueue(() =>
        {
            if (device.Value is not { } open)
                return;
            voice.Samples = SoundBank.Make(name, chance);
            open.Play(voice);
        });
        rest ??= World.Current.Root.Repeat(SecondsUntilRest, SecondsUntilRest, () => Enqueue(() => device.Value?.RestIfSilent()));
        return voice;
    }

    /// <summary>If the device fails, for instance when it is unplugged, only the sound is lost.</summary>
    void Enqueue(Action action) => work = work.ContinueWith(_ =>
    {
        try
        {
            action();
        }
        catch (Exception error)
        {
            Log.Error($"No sound: {error.Message}");
        }
    }, TaskScheduler.Default);
}
