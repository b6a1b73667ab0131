/*
 * Checks tweens from the single TweenData up to the components that play them: presets with
 * overrides, sequences, moves, button groups and show-hide animators. Most tests play a tween on
 * the root object or a child, advance the world by a known time and compare scale, position or
 * alpha. The growing tween starts at 2 and ends at 4 while an untouched object has scale 1, so a
 * result tells whether a tween has not run, has begun, has ended or was reset.
 */
using Korvu.Engine.Inputs;
using Korvu.Engine.Tweens;
using Korvu.Game.UI.Tweening;

namespace Korvu.Game.Tests.UI;

public sealed class TweenDataTests : IDisposable
{
    const float GrownScale = 4;

    /// <summary>
    /// Has to stay above root: field initialisers run in textual order, and a scene object needs a
    /// world to be created in.
    /// </summary>
    readonly World world = new();
    readonly SceneObject root = new("root");

    public void Dispose() => world.Dispose();

    void Advance(float seconds)
    {
        // Ten short frames instead of one long one, because a tween that starts in the middle of a
        // frame advances by the whole frame. Advance(2) therefore takes steps of 0.2 seconds.
        for (var i = 0; i < 10; i++)
            world.RunFrame(seconds / 10);
    }

    static TweenData CreateGrowTween(float seconds = 1) =>
        new()
        {
            AnimationType = AnimationType.ScaleUniform, From = new(2), To = new(GrownScale),
            Seconds = seconds, Easing = Ease.Linear,
        };

    [Fact]
    public void An_override_changes_neither_the_preset_nor_other_entries()
    {
        var child = new SceneObject("child", root);
        var preset = new TweenPreset(new()
        {
            AnimationType = AnimationType.ScaleUniform, From = new(2), To = new(4), TargetPath = "child",
        });
        // Both entries use the same preset, but one overrides target and duration and the other
        // the end value, so a leak from either would show in the other or in the preset.
        var childEntry = new TweenEntry(preset);
        var rootEntry = new TweenEntry(preset)
        {
            OverrideTarget = TweenEntry.OverrideTargetThis, OverrideDuration = 0,
        };
        childEntry.Tween.SetOverride_ToOffset(new(5));
        rootEntry.Tween.Play(root);
        childEntry.Tween.Play(root);
        world.RunFrame(0.01f);
        // With duration 0 the root is at its end value after one frame, while the preset keeps its
        // length of 1 second.
        Assert.Equal((4, 1), (root.LocalScale.X, preset.Tween.Seconds));
        Assert.InRange(child.LocalScale.X, 2, 2.1f);
        Assert.False(rootEntry.Tween.IsAnimating);
        Assert.Equal(4, preset.Tween.To.X);
    }

    [Fact]
    public void Resetting_a_stopped_tween_restores_its_target()
    {
        var child = new SceneObject("child", root);
        var tween = CreateGrowTween();
        tween.TargetPath = "child";
        tween.Play(root);
        world.RunFrame(0.01f);
        Assert.InRange(child.LocalScale.X, 2, 2.1f);
        tween.Stop();
        // Brings back 1, the scale from before Play, and not the tween's From value of 2. Stop
        // alone leaves the child where it was.
        tween.Reset(root);
        Assert.Equal(1, child.LocalScale.X);
    }

    /// <summary>
    /// The path is resolved by Play, so a tween with a wrong path can be created without an error.
    /// </summary>
    [Fact]
    public void Playing_a_tween_throws_if_its_target_does_not_exist() =>
        Assert.Equal("Could not find target gameobject at path 'x/y' relative to root object 'root'",
            Assert.Throws<InvalidOperationException>(
                () => new TweenData { TargetPath = "x/y" }.Play(root)).Message);

    /// <summary>
    /// The parts run from 0 to 1, from 0.5 to 1.5 and from 0.5 to 0.7, so the sequence lasts 1.5
    /// seconds, until its latest end and not the sum of the lengths.
    /// </summary>
    static TweenData CreateSequence() =>
        new()
        {
            AnimationType = AnimationType.Sequence,
            ChildTweens =
            [
                new(StartTime: 0, new(CreateGrowTween())), new(StartTime: 0.5f, new(CreateGrowTween())),
                new(StartTime: 0.5f,
                    new(new TweenData
                    {
                        AnimationType = AnimationType.Fade, From = default, To = new(0.5f), Seconds = 0.2f,
                    })),
            ],
        };

    [Fact]
    public void A_sequence_completes_after_all_its_parts()
    {
        var canvasGroup = root.Add<CanvasGroup>();
        var completionCount = 0;
        var sequence = CreateSequence();
        sequence.OnComplete += () => completionCount++;
        Assert.Equal(1.5f, sequence.Duration);
        sequence.Play(root);
        Advance(1.4f);
        // At 1.4 seconds the fade has long ended, but the second scaling runs until 1.5, so the
        // sequence isn't complete. At 1.6 it has completed exactly once.
        Assert.Equal((0, 0.5f, true), (completionCount, canvasGroup.Alpha, sequence.IsAnimating));
        Advance(0.2f);
        Assert.Equal((1, GrownScale, false), (completionCount, root.LocalScale.X, sequence.IsAnimating));
    }

    [Fact]
    public void Resetting_a_sequence_undoes_all_its_parts()
    {
        var canvasGroup = root.Add<CanvasGroup>();
        var sequence = CreateSequence();
        sequence.Play(root);
        Advance(2);
        Assert.Equal((GrownScale, 0.5f), (root.LocalScale.X, canvasGroup.Alpha));
        // The second scaling begins while the first is still changing the same object, so what it
        // finds there is not the original scale. Reset must still return to 1.
        sequence.Reset(root);
        Assert.Equal((1, 1), (root.LocalScale.X, canvasGroup.Alpha));
    }

    /// <summary>
    /// The object begins at 3. The two From types start at 3 - 100 = -97 and end at 3, ignoring To;
    /// the relative type ends at 3 + 10 = 13, and TranslateTo at 10 itself.
    /// </summary>
    [Theory]
    [InlineData(AnimationType.TranslateRelativeFrom, -97, 3)]
    [InlineData(AnimationType.TranslateLocalFrom, -97, 3)]
    [InlineData(AnimationType.TranslateRelative, 3, 13)]
    [InlineData(AnimationType.TranslateTo, 3, 10)]
    public void A_move_starts_and_ends_where_its_type_demands(
        AnimationType type, float expectedStartX, float expectedEndX)
    {
        root.LocalPosition = new(3, 0, 0);
        new TweenData { AnimationType = type, From = new(-100, 0, 0), To = new(10, 0, 0) }.Play(root);
        // No frame has run yet, so Play itself must put the object at its start position.
        Assert.Equal(expectedStartX, root.LocalPosition.X);
        Advance(1.1f);
        Assert.Equal(expectedEndX, root.LocalPosition.X, precision: 3);
    }

    [Fact]
    public void The_pointer_does_not_stop_the_animation_of_a_button()
    {
        var button = root.AddCustomButton(Tone.Gold, onClick: null, out _);
        button.Object.Add<TweenAnimator>(animator => animator.Tween = new(CreateGrowTween()));
        // The animator plays its tween without being told to. This frame puts it under way before
        // the pointer enters, and two seconds then exceed its length of one.
        world.RunFrame(0.1f);
        ((IPointerTarget)button).OnPointerEnter(default);
        Advance(2);
        Assert.Equal(GrownScale, button.Object.LocalScale.X);
    }

    [Fact]
    public void Selecting_a_button_deselects_the_previous_one_of_its_group()
    {
        // Differs from both the untouched scale 1 and the selected scale 4, so each final value
        // identifies one history.
        const float deselectedScale = 7;
        var animators = new[] { "a", "b", "c" }.Select(name =>
        {
            var item = new SceneObject(name);
            item.Add<Button>();
            return item.Add<ButtonTweenAnimator>(animator =>
            {
                animator.ButtonGroup = "tabs";
                animator.SelectAnimation = new(CreateGrowTween(seconds: 0.1f));
                animator.DeselectAnimation = new(new TweenData
                {
                    AnimationType = AnimationType.ScaleUniformTo, To = new(deselectedScale), Seconds = 0.1f,
                });
            });
        }).ToArray();
        world.RunFrame(0.1f);
        animators[0].Get<Button>()!.Click();
        Advance(0.2f);
        animators[1].Get<Button>()!.Click();
        Advance(0.2f);
        // The first button was selected and then deselected by the click on the second, which
        // stays selected. The third was never selected, so it must not play its deselect animation
        // and keeps scale 1.
        Assert.Equal([deselectedScale, GrownScale, 1], animators.Select(animator => animator.Object.LocalScale.X));
    }

    ShowHideTweenAnimator AddShowHideAnimator() =>
        root.Add<ShowHideTweenAnimator>(animator => (animator.OnShow, animator.OnHide) =
            (new(CreateGrowTween(seconds: 0.2f)), new(CreateGrowTween(seconds: 0.2f))));

    [Fact]
    public void A_hidden_object_is_deactivated_after_its_animation()
    {
        AddShowHideAnimator().Hide();
        Advance(0.1f);
        // Halfway through the 0.2 seconds the object must still be active, or its animation would
        // not be seen.
        Assert.True(root.IsActive);
        Advance(0.2f);
        Assert.False(root.IsActive);
    }

    [Fact]
    public void Showing_a_hidden_object_plays_its_animation()
    {
        var animator = AddShowHideAnimator();
        animator.Hide();
        Advance(0.3f);
        animator.Show();
        // Checked without running a frame: Show has to reactivate the object and start the tween
        // within the call.
        Assert.True(animator.OnShow.Tween.IsAnimating);
    }

    [Fact]
    public void An_object_that_is_shown_while_it_hides_stays_active()
    {
        var animator = AddShowHideAnimator();
        Advance(0.3f);
        animator.Hide();
        Advance(0.1f);
        animator.Show();
        // Without the call to Show, hiding would have ended 0.1 seconds into this span and
        // deactivated the object, so Show must also cancel that ending.
        Advance(0.3f);
        Assert.True(root.IsActive);
    }
}
