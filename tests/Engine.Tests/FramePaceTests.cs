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
        Assert.Equal(60, Wait(1));
        var inCalm = Wait(3);
        Assert.InRange(inCalm, 20, 30);
        world.Screen.HasFocus = false;
        Assert.InRange(Wait(0), 20, inCalm);
        world.Screen.HasFocus = true;
        world.Input.FeedPointer(new Vector2(5, 5), pressed: false);
        Assert.Equal(60, Wait(0.01f));
        Wait(4);
        world.Input.FeedKey(Key.Enter, isHeld: true);
        Assert.Equal(60, Wait(0.01f));
        Wait(4);
        Tween.Of(new SceneObject("card"), 10, static _ => { });
        Assert.Equal(60, Wait(4));
    }

    [Fact]
    public void A_chosen_frame_rate_is_kept()
    {
        world.Screen.TargetFrameRate = 0;
        Assert.Equal(0, Wait(4));
        world.Screen.TargetFrameRate = 10;
        Assert.Equal(10, Wait(4));
    }

    int Wait(float seconds)
    {
        pace.Update(seconds);
        return pace.FramesPerSecond;
    }
}
