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
    public void The_frame_rate_falls_without_input_or_focus_and_rises_with_input_and_animations()
    {
        Assert.Equal(60, UpdateAndGetFrameRate(1));
        var idleRate = UpdateAndGetFrameRate(3);
        Assert.InRange(idleRate, 20, 30);
        world.Screen.HasFocus = false;
        Assert.InRange(UpdateAndGetFrameRate(0), 20, idleRate);
        world.Screen.HasFocus = true;
        world.Input.SetPointer(new Vector2(5, 5), pressed: false);
        Assert.Equal(60, UpdateAndGetFrameRate(0.01f));
        UpdateAndGetFrameRate(4);
        world.Input.SetKey(Key.Enter, isHeld: true);
        Assert.Equal(60, UpdateAndGetFrameRate(0.01f));
        UpdateAndGetFrameRate(4);
        Tween.Start(new SceneObject("card"), 10, static _ => { });
        Assert.Equal(60, UpdateAndGetFrameRate(4));
    }

    [Fact]
    public void With_a_target_of_0_the_frame_rate_is_never_limited()
    {
        world.Screen.TargetFrameRate = 0;
        Assert.Equal(0, UpdateAndGetFrameRate(4));
    }

    [Fact]
    public void The_frame_rate_never_exceeds_the_target()
    {
        world.Screen.TargetFrameRate = 10;
        Assert.Equal(10, UpdateAndGetFrameRate(4));
    }

    int UpdateAndGetFrameRate(float seconds)
    {
        pace.Update(seconds);
        return pace.FramesPerSecond;
    }
}
