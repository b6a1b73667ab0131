using System.Numerics;
using Korvu.Engine.Inputs;
using Korvu.Engine.Scenes;
using Korvu.Engine.Tweens;
using Korvu.Engine.Windows;

namespace Korvu.Engine.Tests;

public sealed class FramePaceTests : IDisposable
{
    readonly World world = new();
    readonly FramePace pace;

    public FramePaceTests() => pace = new FramePace(world);

    public void Dispose() => world.Dispose();

    [Fact]
    public void The_frame_rate_falls_while_idle_or_in_the_background_and_rises_with_the_first_input()
    {
        Assert.Equal(60, FrameRateAfter(1));
        var idleRate = FrameRateAfter(3);
        Assert.InRange(idleRate, 20, 30);
        world.Screen.HasFocus = false;
        Assert.InRange(FrameRateAfter(0), 20, idleRate);
        world.Screen.HasFocus = true;
        world.Input.FeedPointer(new Vector2(5, 5), pressed: false);
        Assert.Equal(60, FrameRateAfter(0.01f));
        FrameRateAfter(4);
        world.Input.FeedKey(Key.Enter, isHeld: true);
        Assert.Equal(60, FrameRateAfter(0.01f));
        FrameRateAfter(4);
        Tween.Of(new SceneObject("card"), 10, static _ => { });
        Assert.Equal(60, FrameRateAfter(4));
    }

    [Fact]
    public void The_frame_rate_never_exceeds_the_target()
    {
        world.Screen.TargetFrameRate = 0;
        Assert.Equal(0, FrameRateAfter(4));
        world.Screen.TargetFrameRate = 10;
        Assert.Equal(10, FrameRateAfter(4));
    }

    int FrameRateAfter(float seconds)
    {
        pace.Update(seconds);
        return pace.FramesPerSecond;
    }
}
