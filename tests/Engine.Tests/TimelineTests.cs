using Korvu.Engine.Scenes;
using Korvu.Engine.Timelines;
using Korvu.Engine.Tweens;

namespace Korvu.Engine.Tests;

public sealed class TimelineTests : IDisposable
{
    readonly World world = new();
    readonly Timeline timeline;
    string calls = "";
    float first = -1, second = -1;

    public TimelineTests()
    {
        timeline = new SceneObject("director").Add<Timeline>()
            .Animate(0, 1, amount => first = amount, Ease.Linear)
            .Animate(2, 3, amount => second = amount, Ease.Linear)
            .At(1, "chest", "gold")
            .At(0, () => calls += "start ")
            .At(2, () => calls += "late ");
        timeline.Signalled += (name, argument) => calls += $"{name}:{argument} ";
        timeline.Stopped += () => calls += "stopped ";
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_timeline_follows_the_time_and_calls_each_marker_once()
    {
        Play(0.5f);
        Assert.Equal((-1, ""), (first, calls));
        timeline.Play();
        Play(0.5f);
        Assert.Equal((0.5f, 0, "start "), (first, second, calls));
        Play(3);
        Assert.Equal((1, 1, "start chest:gold late stopped "), (first, second, calls));
        Assert.Equal((0, false), (timeline.Elapsed, timeline.IsPlaying));
    }

    [Fact]
    public void A_jump_applies_all_animations_on_the_way_but_calls_no_marker()
    {
        timeline.Play();
        timeline.Elapsed = 2.5f;
        Assert.Equal((1, 0.5f, ""), (first, second, calls));
        timeline.Elapsed = 0.25f;
        Assert.Equal((0.25f, 0, ""), (first, second, calls));
        Play(1);
        Assert.Equal("chest:gold ", calls);
    }

    [Fact]
    public void A_marker_can_pause_the_sequence_at_its_own_time()
    {
        timeline.At(1, timeline.Pause).At(1, () => calls += "after ");
        timeline.Play();
        Play(5);
        Assert.Equal((1, "start chest:gold "), (timeline.Elapsed, calls));
        timeline.Play();
        Play(0.1f);
        timeline.Stop();
        timeline.Stop();
        Assert.Equal("start chest:gold after stopped ", calls);
    }

    void Play(float seconds) => world.Step(seconds);
}
