namespace Mochuan.Client.App.Sound;

/// <summary>Stopping and pausing what plays.</summary>
public sealed partial class ShareSounds
{
    /// <summary>Cuts off the effects of <see cref="PlaySound"/>.</summary>
    public void StopSound()
    {
        foreach (var effect in effects.Values)
            effect.Stop();
    }

    public void PauseMusic() => music?.IsPaused = true;

    /// <summary>Goes on where the music was paused.</summary>
    public void ResumeMusic() => music?.IsPaused = false;
}
