/*
 * Adds tasks to the TimerManager, steps a TestWorld frame by frame and compares the frame numbers
 * that Note writes down with the expected ones.
 */
namespace Mochuan.Tests.App;

public sealed class TimerManagerTests : IDisposable
{
    readonly TestWorld client = new();
    readonly List<long> frames = [];

    public void Dispose() => client.Dispose();

    void Note() => frames.Add(client.World.FrameCount);

    /// <summary>
    /// A second has 40 frames here: 250 ms are 10 frames, 0.02 minutes are 1.2 seconds or 48
    /// frames. A count of -1 repeats until the task is deleted.
    /// </summary>
    [Theory]
    [InlineData(0.5, TimeType.Second, 1, 20L)]
    [InlineData(250, TimeType.Millisecond, 3, 10L, 20L, 30L)]
    [InlineData(0.02, TimeType.Minute, -1, 48L, 96L)]
    public void A_timed_task_runs_as_often_as_it_was_told_whatever_the_scene(double delay, TimeType unit, int count, params long[] expected)
    {
        var id = TimerManager.Inst.AddTimerTask(delay, Note, unit, count);
        Assert.False(TimerManager.Inst.DelFrameTimerTask(id));
        client.World.LoadScene();
        client.World.Step(100);

        Assert.Equal(expected, frames);
        Assert.Equal(count == -1, TimerManager.Inst.DelTimerTask(id));
    }

    /// <summary>
    /// The period is delay + 1 frames: a delay of 2 runs in frames 3 and 6.
    /// </summary>
    [Theory]
    [InlineData(0, 3, 1L, 2L, 3L)]
    [InlineData(2, 2, 3L, 6L)]
    public void A_frame_task_lets_its_frames_pass_before_each_run(int delay, int count, params long[] expected)
    {
        TimerManager.Inst.AddFrameTask(delay, Note, count);
        client.World.Step(20);
        Assert.Equal(expected, frames);
    }

    [Fact]
    public void A_replaced_task_keeps_its_number_and_starts_anew()
    {
        var id = TimerManager.Inst.AddTimerTask(0.5, () => Assert.Fail("It was replaced"));
        client.World.Step(10);
        Assert.False(TimerManager.Inst.RepFrameTimerTask(id, 0, Note));
        Assert.True(TimerManager.Inst.RepTimerTask(id, 0.5, Note, count: -1));
        // Replaced in frame 10, the task is due in frames 30 and 50; these steps end at 35.
        client.World.Step(25);

        Assert.Single(frames);
        Assert.True(TimerManager.Inst.DelTimerTask(id));
    }
}
