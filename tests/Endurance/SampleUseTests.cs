using Avalonia.Threading;
using Mochuan.Gallery;
using Mochuan.Photos;

namespace Mochuan.Tests.Endurance;

/// <summary>
/// Random clicks and keys on every view, also on those that need a second player or a rare message: the gallery's samples open them,
/// and <see cref="GalleryTests"/> sees that no view lacks one. Requests get no answer. RANDOM_USE_SEED tries other seeds.
/// </summary>
public sealed class SampleUseTests
{
    const int StepsOnASample = 10;

    readonly string picture = Path.Combine(TestFolders.New(), "board.jpg");

    [AvaloniaFact]
    public void Every_second_sample_bears_random_use_in_a_tall_window() => UseHalf(0, Shape.Tall);

    [AvaloniaFact]
    public void The_other_samples_bear_random_use_in_a_wide_window() => UseHalf(1, Shape.Wide);

    void UseHalf(int half, Shape shape)
    {
        File.WriteAllBytes(picture, new RenderedPhoto(1, 19, 700).Jpeg);
        Assert.All(Catalogue.SampleNames.Where(sample => Number(sample) % 2 == half), sample =>
        {
            var seed = RandomUseTests.FirstSeed * 100_000 + Number(sample);
            // A step that closes the view must not be its last.
            for (var steps = 0; steps < StepsOnASample;)
                steps += Use(sample, shape, seed + steps * 1_000, StepsOnASample - steps);
        });
    }

    /// <summary>From the name alone, so that a new sample leaves the steps on the others as they were.</summary>
    static int Number(string sample) => sample.Sum(letter => letter);

    /// <summary>The steps that were taken before the sample's view closed.</summary>
    int Use(string sample, Shape shape, int seed, int mostSteps)
    {
        using var window = new SampleWindow(GalleryTests.LanguageOf(sample), shape);
        var world = window.World;
        world.Chance = new Random(seed);
        NativeUtilsWrapper.Inst.Host = new QuietHost(picture);
        if (window.Show(sample) is not { } view)
            return mostSteps;
        var monkey = new Monkey(() => world, () => Pass(World.FrameSeconds), Pass, seed);
        var steps = 0;
        try
        {
            do
            {
                monkey.Step();
                Faults.Check();
            }
            while (++steps < mostSteps && !view.IsDestroyed);
        }
        catch (Exception error)
        {
            Assert.Fail($"{error}\n{monkey.LastSteps}");
        }
        return steps;

        void Pass(double seconds)
        {
            Dispatcher.UIThread.RunJobs();
            world.Step((int)Math.Round(seconds / World.FrameSeconds));
        }
    }
}
