namespace Mochuan.Client.Features.Play;

/// <summary>Plays the winner's videos on the play screen and says once that they are over, however they end.</summary>
sealed class EndVideoOverlay(Template screen, EndVideos videos, Action done) : Component
{
    const double GameEndVideoTimeoutSeconds = 12, SkipVideoDelaySeconds = 3, SecondsToSpare = 2;

    readonly List<(FguiVideoPlayer Player, Picture Place)> playing = [];
    double seconds, timeLimit = GameEndVideoTimeoutSeconds;
    int pending;

    protected override void OnStarted()
    {
        (string Address, string Place)[] offered = [(videos.Board, "gameEndVideo"), (videos.Avatar, videos.Side == PlayerSide.Own ? "LeftVideo" : "RightVideo")];
        var wanted = Array.FindAll(offered, video => video.Address.Length > 0);
        // Counted first: a video that cannot be played says so at once.
        pending = wanted.Length;
        foreach (var (address, place) in wanted)
            Play(address, screen.Child<Picture>(place));
    }

    protected override void OnUpdate()
    {
        seconds += World.DeltaTime;
        screen.Child<Border>("videoResultText").IsVisible = seconds >= videos.CaptionDelay;
        screen.Child<Button>("skipVideo").IsVisible = seconds >= SkipVideoDelaySeconds;
        if (pending == 0 || seconds > timeLimit)
            done();
    }

    protected override void OnDestroyed()
    {
        foreach (var (player, place) in playing)
        {
            player.Dispose();
            place.IsVisible = false;
        }
    }

    void Play(string address, Picture place)
    {
        var player = FguiVideoPlayer.Attach(place);
        player.Volume = XmlSetting.Inst.m_AnimationAudio ? 1 : 0;
        playing.Add((player, place));
        player.Prepared += () =>
        {
            place.IsVisible = true;
            var longest = playing.Max(video => video.Player.Length);
            timeLimit = seconds + (longest > 0 ? longest + SecondsToSpare : GameEndVideoTimeoutSeconds);
        };
        player.Completed += () => pending--;
        player.Error += _ => pending--;
        player.Play(GameEndVideoCache.GetPlayPath(address));
    }
}
