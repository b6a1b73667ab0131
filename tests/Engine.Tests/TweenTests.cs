/*
 * Checks the timing of tweens on a scene object: delays, end callbacks, sequences and easing
 * curves. Each test starts a tween and then advances the world by fixed frames that deliberately
 * do not line up with the delay or the end, so time left over within a frame has to be carried on.
 * The expected values follow from the summed frame times.
 */
using System.Numerics;
using Korvu.Engine.Scenes;
using Korvu.Engine.Tweens;

namespace Korvu.Engine.Tests;

public sealed class TweenTests : IDisposable
{
    readonly World world = new();
    readonly SceneObject item = new("item");

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_delayed_animation_starts_from_the_position_at_the_end_of_its_delay()
    {
        item.MoveLocalTo(new(10, 0, 0), seconds: 1).WithEase(Ease.OutExpo).WithDelay(0.5f);
        world.RunFrame(0.4f);
        // The item moves while the delay still runs, so the animation must start from 2. The next
        // frame ends at 1.0 seconds, 0.5 after the delay, which makes the result 2 + (10 - 2) *
        // ease(0.5).
        item.LocalPosition = new(2, 0, 0);
        world.RunFrame(0.6f);
        Assert.Equal(2 + 8 * EaseFunc.OutExpo(0.5f), item.LocalPosition.X, 3);
    }

    [Fact]
    public void An_animation_ends_once_and_exactly_at_its_target()
    {
        var endCount = 0;
        item.MoveLocalTo(new(10, 0, 0), seconds: 1).WithEase(Ease.OutExpo).WithDelay(0.5f).Then(() => endCount++);
        // The animation ends at 1.5 seconds, during the third frame. The overshoot to 1.8 must not
        // carry the item past its target, and the fourth frame shows that the callback is not
        // repeated.
        for (var i = 0; i < 4; i++)
            world.RunFrame(0.6f);
        Assert.Equal(new Vector3(10, 0, 0), item.LocalPosition);
        Assert.Equal(1, endCount);
    }

    [Fact]
    public void A_sequence_that_restarts_at_its_end_repeats_until_its_object_is_destroyed()
    {
        var calls = "";
        // Declared before it is assigned because the step at 1 second restarts the sequence
        // through this variable.
        Tween sequence = null!;
        // The steps are listed out of order and must run by their times: a at 0, b at 0.5, c at 1.
        sequence = Tween.Sequence(item,
            [(1, () => { calls += "c"; sequence.Restart(); }), (0, () => calls += "a"), (0.5f, () => calls += "b")]);
        // Nine frames make 2.25 seconds: two full rounds of "abc" and the first step of the third.
        for (var i = 0; i < 9; i++)
            world.RunFrame(0.25f);
        Assert.Equal("abcabca", calls);
        item.DestroyNow();
        world.RunFrame(1);
        Assert.Equal("abcabca", calls);
        Assert.False(sequence.IsAlive);
    }

    /// <summary>
    /// OutCubic at 0.25 is 1 - 0.75³ = 0.578125. InExpo at 0 is 2 to the power of -10 and not
    /// exactly 0, and the back and elastic curves leave the range of 0 to 1, so callers must not
    /// rely on that range.
    /// </summary>
    [Theory]
    [InlineData(Ease.InQuad, 0.25f, 0.0625f)]
    [InlineData(Ease.OutCubic, 0.25f, 0.578125f)]
    [InlineData(Ease.InOutQuart, 0.75f, 0.96875f)]
    [InlineData(Ease.InExpo, 0, 0.0009765625f)]
    [InlineData(Ease.OutBack, 0.5f, 1.0876975f)]
    [InlineData(Ease.InOutBack, 0.5f, 0.5f)]
    [InlineData(Ease.InOutElastic, 0.5f, 0.5f)]
    [InlineData(Ease.OutElastic, 0.15f, 1.3535534f)]
    [InlineData(Ease.InElastic, 0.85f, -0.3535534f)]
    [InlineData(Ease.OutBounce, 0.5f, 0.765625f)]
    [InlineData(Ease.InOutBounce, 0.25f, 0.1171875f)]
    [InlineData(Ease.InOutCirc, 0.1f, 0.0101021f)]
    public void Easing_curves_follow_their_formulas(Ease ease, float progress, float expectedValue) =>
        Assert.Equal(expectedValue, EaseFunc.FindFunction(ease)!(progress), 5);
}
