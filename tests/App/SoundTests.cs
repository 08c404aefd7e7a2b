using Mochuan.Client.App.Sound;

namespace Mochuan.Tests.App;

public sealed class SoundTests
{
    static float[] Make(string name) => SoundBank.Make(name, new Random(1));

    static float Peak(float[] samples) => samples.Select(Math.Abs).DefaultIfEmpty().Max();

    [Fact]
    public void Every_sound_is_heard_does_not_clip_and_ends_without_a_click()
    {
        var names = typeof(GameResPath).GetFields().Select(field => (string)field.GetValue(null)!);
        Assert.All(names.Concat(Enumerable.Range(1, 10).Select(GameResPath.CountSoundRes)), name =>
        {
            var samples = Make(name);
            Assert.InRange(Peak(samples), 0.1, 0.8);
            Assert.InRange(Peak(samples[^100..]), 0, 0.002);
        });
        Assert.Empty(Make("Audio/nothing"));
    }

    [Fact]
    public void No_two_of_the_last_seconds_sound_alike() => Assert.Distinct(
        Enumerable.Range(1, 10).Select(second => SoundBank.Make(GameResPath.CountSoundRes(second), new Random(1)).Sum(Math.Abs)));

    [Fact]
    public void A_stone_is_heard_at_once_and_is_over_in_a_tenth_of_a_second()
    {
        var stone = Make(GameResPath.StoneSoundRes);
        Assert.InRange(Peak(stone[..(SoundBank.Rate / 200)]), 0.2, 0.6);
        Assert.InRange(Peak(stone[(SoundBank.Rate / 10)..]), 0, 0.015);
    }

    [Fact]
    public void Paused_music_goes_on_where_it_was()
    {
        var voice = new Voice(loops: true) { Samples = [1, 2, 3] };
        var heard = new float[6];

        foreach (var (part, isPaused) in new[] { false, true, false }.Index())
        {
            voice.IsPaused = isPaused;
            voice.AddTo(heard.AsSpan(2 * part, 2));
        }

        Assert.Equal([1, 2, 0, 0, 3, 1], heard);
    }
}
