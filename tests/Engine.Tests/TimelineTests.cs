using Korvu.Engine.Scenes;
using Korvu.Engine.Timelines;
using Korvu.Engine.Tweens;

namespace Korvu.Engine.Tests;

public sealed class TimelineTests : IDisposable
{
    readonly World world = new();
    readonly Timeline timeline;
    string calls = "";
    float firstProgress = -1, secondProgress = -1;

    public TimelineTests()
    {
        timeline = new SceneObject("director").Add<Timeline>()
            .Animate(0, 1, progress => firstProgress = progress, Ease.Linear)
            .Animate(2, 3, progress => secondProgress = progress, Ease.Linear)
            .SignalAt(1, "signal", "argument")
            .SignalAt(0, () => calls += "start ")
            .SignalAt(2, () => calls += "late ");
        timeline.Signalled += (name, argument) => calls += $"{name}:{argument} ";
        timeline.Stopped += () => calls += "stopped ";
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_timeline_updates_its_animations_and_raises_each_event_once()
    {
        Step(0.5f);
        Assert.Equal((-1, ""), (firstProgress, calls));
        timeline.Play();
        Step(0.5f);
        Assert.Equal((0.5f, 0, "start "), (firstProgress, secondProgress, calls));
        Step(3);
        Assert.Equal((1, 1, "start signal:argument late stopped "), (firstProgress, secondProgress, calls));
        Assert.Equal((0, false), (timeline.Elapsed, timeline.IsPlaying));
    }

    [Fact]
    public void A_jump_updates_all_animations_but_raises_no_events()
    {
        timeline.Play();
        timeline.Elapsed = 2.5f;
        Assert.Equal((1, 0.5f, ""), (firstProgress, secondProgress, calls));
        timeline.Elapsed = 0.25f;
        Assert.Equal((0.25f, 0, ""), (firstProgress, secondProgress, calls));
        Step(1);
        Assert.Equal("signal:argument ", calls);
    }

    [Fact]
    public void Events_after_a_pause_wait_until_the_timeline_continues()
    {
        timeline.SignalAt(1, timeline.Pause).SignalAt(1, () => calls += "after ");
        timeline.Play();
        Step(5);
        Assert.Equal((1, "start signal:argument "), (timeline.Elapsed, calls));
        timeline.Play();
        Step(0.1f);
        timeline.Stop();
        timeline.Stop();
        Assert.Equal("start signal:argument after stopped ", calls);
    }

    void Step(float seconds) => world.RunFrame(seconds);
}
