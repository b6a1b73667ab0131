/*
 * Checks when a timeline moves its animations and raises its events. The constructor builds one
 * timeline of three seconds, whose callbacks write to eventLog and the two progress fields; each
 * test then plays, jumps or pauses it and compares those records. Time passes only through
 * RunFrame, so the results do not depend on the real clock.
 */
using Korvu.Engine.Scenes;
using Korvu.Engine.Timelines;
using Korvu.Engine.Tweens;

namespace Korvu.Engine.Tests;

public sealed class TimelineTests : IDisposable
{
    readonly World world = new();
    readonly Timeline timeline;
    string eventLog = "";
    /// <summary>
    /// The value -1 lies outside the range of 0 to 1 and so shows that an animation has not been
    /// applied yet.
    /// </summary>
    float firstProgress = -1, secondProgress = -1;

    public TimelineTests()
    {
        // The events are added out of order, with time 1 before time 0, so the expected logs also
        // show that they are raised by time.
        timeline = new SceneObject("director").Add<Timeline>()
            .Animate(from: 0, to: 1, progress => firstProgress = progress, Ease.Linear)
            .Animate(from: 2, to: 3, progress => secondProgress = progress, Ease.Linear)
            .SignalAt(1, "signal", "argument")
            .CallAt(0, () => eventLog += "start ")
            .CallAt(2, () => eventLog += "late ");
        timeline.Signalled += (name, argument) => eventLog += $"{name}:{argument} ";
        timeline.Stopped += () => eventLog += "stopped ";
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_timeline_does_nothing_before_it_plays()
    {
        RunFrame(0.5f);
        Assert.Equal((-1, ""), (firstProgress, eventLog));
    }

    [Fact]
    public void Each_animation_progresses_between_its_start_and_its_end()
    {
        timeline.Play();
        RunFrame(0.5f);
        // The second animation starts at 2, yet it is already set to its starting value of 0 while
        // the first is halfway.
        Assert.Equal((0.5f, 0), (firstProgress, secondProgress));
        // This frame goes to 3.5, beyond the end at 3. Both animations must be held at 1, and the
        // return to the start must not reset them.
        RunFrame(3);
        Assert.Equal((1, 1), (firstProgress, secondProgress));
    }

    [Fact]
    public void Each_event_is_raised_once()
    {
        timeline.Play();
        RunFrame(0.5f);
        Assert.Equal("start ", eventLog);
        // One long frame passes several events; none may be skipped, and "stopped" comes last.
        RunFrame(3);
        Assert.Equal("start signal:argument late stopped ", eventLog);
    }

    [Fact]
    public void A_timeline_returns_to_its_start_when_it_ends()
    {
        timeline.Play();
        RunFrame(0.5f);
        RunFrame(3);
        Assert.Equal((0, false), (timeline.CurrentTime, timeline.IsPlaying));
    }

    [Fact]
    public void A_jump_updates_all_animations_but_raises_no_events()
    {
        timeline.Play();
        timeline.CurrentTime = 2.5f;
        Assert.Equal((1, 0.5f, ""), (firstProgress, secondProgress, eventLog));
        // Jumping back must also rewind the second animation to 0, though its start now lies
        // ahead.
        timeline.CurrentTime = 0.25f;
        Assert.Equal((0.25f, 0, ""), (firstProgress, secondProgress, eventLog));
    }

    [Fact]
    public void After_a_jump_only_later_events_are_raised()
    {
        timeline.Play();
        timeline.CurrentTime = 2.5f;
        timeline.CurrentTime = 0.25f;
        // The frame runs from 0.25 to 1.25, so it passes the signal at 1 but neither "start" at 0
        // nor "late" at 2.
        RunFrame(1);
        Assert.Equal("signal:argument ", eventLog);
    }

    [Fact]
    public void Events_after_a_pause_wait_until_the_timeline_continues()
    {
        // Three events now share time 1 and run in the order they were added: signal, pause,
        // "after".
        timeline.CallAt(1, timeline.Pause).CallAt(1, () => eventLog += "after ");
        timeline.Play();
        RunFrame(5);
        // The pause cuts the frame of five seconds short exactly at 1. The event behind it stays
        // pending and is raised once playing continues.
        Assert.Equal((1, "start signal:argument "), (timeline.CurrentTime, eventLog));
        timeline.Play();
        RunFrame(0.1f);
        Assert.Equal("start signal:argument after ", eventLog);
    }

    [Fact]
    public void A_timeline_that_is_stopped_twice_raises_one_event()
    {
        timeline.Play();
        timeline.Stop();
        timeline.Stop();
        Assert.Equal("stopped ", eventLog);
    }

    void RunFrame(float seconds) => world.RunFrame(seconds);
}
