/*
 * Checks how FramePace chooses the frame rate limit from the time without input, the focus,
 * running animations and the target rate. The tests change the state of a world, let time pass
 * with Update and then read FrameRateLimit. No window is needed, and the time is simulated, so
 * nothing waits.
 */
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
    public void The_frame_rate_falls_without_input()
    {
        Assert.Equal(60, UpdateAndGetFrameRate(seconds: 1));
        // Together with the update above, four seconds have now passed without input.
        Assert.InRange(UpdateAndGetFrameRate(seconds: 3), 20, 30);
    }

    [Fact]
    public void The_frame_rate_is_lowest_without_focus()
    {
        var idleRate = UpdateAndGetFrameRate(seconds: 4);
        world.Screen.HasFocus = false;
        // No time passes here, so the loss of focus must take effect at the next update.
        Assert.InRange(UpdateAndGetFrameRate(seconds: 0), 20, idleRate);
    }

    [Fact]
    public void Input_restores_the_full_frame_rate()
    {
        // The rate has to fall first, or the test could not show that input raises it again.
        pace.Update(seconds: 4);
        world.Input.SetPointer(new Vector2(5, 5), isPressed: false);
        Assert.Equal(60, UpdateAndGetFrameRate(seconds: 0.01f));
        pace.Update(seconds: 4);
        world.Input.SetKey(Key.Enter, isHeld: true);
        Assert.Equal(60, UpdateAndGetFrameRate(seconds: 0.01f));
    }

    [Fact]
    public void An_animation_restores_the_full_frame_rate()
    {
        pace.Update(seconds: 4);
        // The animation runs for 10 seconds and so outlasts the 4 seconds that would otherwise
        // lower the rate.
        Tween.Start(new SceneObject("card"), seconds: 10, static _ => { });
        Assert.Equal(60, UpdateAndGetFrameRate(seconds: 4));
    }

    [Fact]
    public void The_frame_rate_is_unlimited_if_the_target_frame_rate_is_0()
    {
        world.Screen.TargetFrameRate = 0;
        // A limit of 0 stands for no limit, and it must hold even after four idle seconds.
        Assert.Equal(0, UpdateAndGetFrameRate(seconds: 4));
    }

    [Fact]
    public void The_frame_rate_never_exceeds_the_target_frame_rate()
    {
        world.Screen.TargetFrameRate = 10;
        // The target is below the idle range of 20 to 30, so idling must not raise the rate to
        // that range.
        Assert.Equal(10, UpdateAndGetFrameRate(seconds: 4));
    }

    int UpdateAndGetFrameRate(float seconds)
    {
        pace.Update(seconds);
        return pace.FrameRateLimit;
    }
}
