/*
 * Animates a button as it is selected and deselected, with an idle tween in between. Start
 * connects Select to the button's click. Selecting a button deselects the others with the same
 * ButtonGroup, so a group acts like a set of radio buttons.
 */
namespace Korvu.Game.UI.Tweening;

/// <summary>Currently unused.</summary>
public sealed class ButtonTweenAnimator : Component, ITweenAnimator
{
    bool isSelected;

    public TweenEntry SelectAnimation { get; set; } = new();

    public TweenEntry DeselectAnimation { get; set; } = new();

    public TweenEntry Idle { get; set; } = new();

    public bool ResumesIdleAfterClick { get; set; } = true;

    public string ButtonGroup { get; set; } = "";

    public bool IsAnimating => SelectAnimation.Tween.IsAnimating || Idle.Tween.IsAnimating;

    public void Select()
    {
        isSelected = true;
        Idle.Tween.Stop();
        DeselectAnimation.Tween.Stop();
        SelectAnimation.Tween.Play(Object);
        // A blank group name means that the button belongs to no group and leaves the others
        // alone.
        if (string.IsNullOrWhiteSpace(ButtonGroup))
            return;
        foreach (var other in World.FindAll<ButtonTweenAnimator>(includeInactive: true).ToList())
            if (other != this && other.ButtonGroup == ButtonGroup)
                other.Deselect();
    }

    public void Deselect()
    {
        // Select calls this on the whole group, and only the button that was selected should play
        // the animation.
        if (!isSelected)
            return;
        isSelected = false;
        SelectAnimation.Tween.Stop();
        Idle.Tween.Stop();
        DeselectAnimation.Tween.Play(Object);
    }

    protected override void Start()
    {
        if (Get<Button>() is { } button)
            button.OnClick += Select;
        // ButtonLook also animates the button, and the two animations would conflict.
        Get<ButtonLook>()?.Enabled = false;
        Idle.Tween.Play(Object);
        // The select tween stopped the idle tween, so it is started again here if wanted.
        SelectAnimation.Tween.OnComplete += () =>
        {
            if (ResumesIdleAfterClick)
                Idle.Tween.Play(Object);
        };
    }
}
