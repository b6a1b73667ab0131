using Korvu.Engine.Inputs;
using Korvu.Engine.Tweens;
using Korvu.Game.UI.Tweening;

namespace Korvu.Game.Tests.UI;

public sealed class TweenDataTests : IDisposable
{
    readonly World world = new();
    readonly SceneObject root = new("root");

    public void Dispose() => world.Dispose();

    void StepFor(float seconds)
    {
        for (var i = 0; i < 10; i++)
            world.RunFrame(seconds / 10);
    }

    static TweenData CreateGrowTween(float seconds = 1) =>
        new()
        {
            AnimationType = AnimationType.ScaleUniform, From = new(2), To = new(4),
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
        var (childEntry, rootEntry) = (new TweenEntry(preset), new TweenEntry(preset)
        {
            OverrideTarget = TweenEntry.OverrideTargetThis, OverrideDuration = 0,
        });
        childEntry.Tween.SetOverride_ToOffset(new(5));
        rootEntry.Tween.Play(root);
        childEntry.Tween.Play(root);
        world.RunFrame(0.01f);
        Assert.Equal((4, 1), (root.LocalScale.X, preset.Tween.Seconds));
        Assert.InRange(child.LocalScale.X, 2, 2.1f);
        Assert.False(rootEntry.Tween.IsAnimating);
        childEntry.Tween.Stop();
        childEntry.Tween.Reset(root);
        Assert.Equal(1, child.LocalScale.X);
        Assert.Equal(4, preset.Tween.To.X);
    }

    [Fact]
    public void A_tween_with_a_missing_target_throws() =>
        Assert.Equal("Could not find target gameobject at path 'x/y' relative to root object 'root'",
            Assert.Throws<InvalidOperationException>(
                () => new TweenData { TargetPath = "x/y" }.Play(root)).Message);

    [Fact]
    public void A_sequence_plays_its_parts_and_a_reset_undoes_them_all()
    {
        var group = root.Add<CanvasGroup>();
        var endedCount = 0;
        var sequence = new TweenData
        {
            AnimationType = AnimationType.Sequence,
            ChildTweens =
            [
                new(0, new(CreateGrowTween())), new(0.5f, new(CreateGrowTween())),
                new(0.5f,
                    new(new TweenData
                    {
                        AnimationType = AnimationType.Fade, From = default, To = new(0.5f), Seconds = 0.2f,
                    })),
            ],
        };
        sequence.OnComplete += () => endedCount++;
        Assert.Equal(1.5f, sequence.Duration);
        sequence.Play(root);
        StepFor(1.4f);
        Assert.Equal((0, 0.5f, true), (endedCount, group.Alpha, sequence.IsAnimating));
        StepFor(0.2f);
        Assert.Equal((1, 4, false), (endedCount, root.LocalScale.X, sequence.IsAnimating));
        sequence.Reset(root);
        Assert.Equal((1, 1), (root.LocalScale.X, group.Alpha));
    }

    [Theory]
    [InlineData(AnimationType.TranslateRelativeFrom, 3)]
    [InlineData(AnimationType.TranslateLocalFrom, 3)]
    [InlineData(AnimationType.TranslateRelative, 13)]
    [InlineData(AnimationType.TranslateTo, 10)]
    public void A_move_ends_at_the_position_that_its_type_defines(AnimationType type, float expectedX)
    {
        root.LocalPosition = new(3, 0, 0);
        new TweenData { AnimationType = type, From = new(-100, 0, 0), To = new(10, 0, 0) }.Play(root);
        Assert.Equal(type is AnimationType.TranslateRelativeFrom or AnimationType.TranslateLocalFrom ? -97
            : 3, root.LocalPosition.X);
        StepFor(1.1f);
        Assert.Equal(expectedX, root.LocalPosition.X, 3);
    }

    [Fact]
    public void The_pointer_does_not_stop_the_animation_of_a_button()
    {
        var button = root.AddCustomButton(Tone.Gold, null, out _);
        button.Object.Add<TweenAnimator>(animator => animator.Tween = new(CreateGrowTween()));
        world.RunFrame(0.1f);
        ((IPointerTarget)button).OnPointerEnter(default);
        StepFor(2);
        Assert.Equal(4, button.Object.LocalScale.X);
    }

    [Fact]
    public void Only_one_button_of_a_group_is_selected()
    {
        var animators = new[] { "a", "b", "c" }.Select(name =>
        {
            var item = new SceneObject(name);
            item.Add<Button>();
            return item.Add<ButtonTweenAnimator>(animator =>
            {
                (animator.ButtonGroup, animator.OnClick, animator.OnDeselect) =
                    ("tabs", new(CreateGrowTween(0.1f)), new(
                        new TweenData { AnimationType = AnimationType.ScaleUniformTo, To = new(7), Seconds = 0.1f }));
            });
        }).ToArray();
        world.RunFrame(0.1f);
        animators[0].Get<Button>()!.Click();
        StepFor(0.2f);
        animators[1].Get<Button>()!.Click();
        StepFor(0.2f);
        Assert.Equal([7, 4, 1], animators.Select(animator => animator.Object.LocalScale.X));
    }

    [Fact]
    public void A_hidden_object_is_deactivated_after_its_animation()
    {
        var animator =
            root.Add<ShowHideTweenAnimator>(newAnimator => (newAnimator.OnShow, newAnimator.OnHide) =
                (new(CreateGrowTween(0.2f)), new(CreateGrowTween(0.2f))));
        animator.Hide();
        StepFor(0.1f);
        Assert.True(root.IsActive);
        StepFor(0.2f);
        Assert.False(root.IsActive);
        animator.Show();
        Assert.True(animator.OnShow.Tween.IsAnimating);
        StepFor(0.3f);

        animator.Hide();
        StepFor(0.1f);
        animator.Show();
        StepFor(0.3f);
        Assert.True(root.IsActive, "The object was deactivated although it was shown again.");
    }
}
