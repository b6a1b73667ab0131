namespace Korvu.Game.UI.Tweening;

/// <summary>
/// Moves a button while it rests, when it is chosen, and when another one of its group is chosen instead.
/// Idle: the keys of <c>Kit</c> move by themselves.
/// </summary>
public sealed class ButtonTweenAnimator : Component, ITweenAnimator
{
    bool selected;

    public TweenEntry OnClick { get; set; } = new();

    public TweenEntry OnDeselect { get; set; } = new();

    public TweenEntry Idle { get; set; } = new();

    public bool ContinueIdleAfterClicked { get; set; } = true;

    /// <summary>Of the buttons with one name here, one at most is selected.</summary>
    public string ButtonGroup { get; set; } = "";

    public bool IsAnimating => OnClick.Tween.IsAnimating || Idle.Tween.IsAnimating;

    public void Select()
    {
        selected = true;
        Idle.Tween.Stop();
        OnDeselect.Tween.Stop();
        OnClick.Tween.Play(Object);
        if (string.IsNullOrWhiteSpace(ButtonGroup))
            return;
        foreach (var other in World.FindAll<ButtonTweenAnimator>(includeInactive: true).ToList())
            if (other != this && other.ButtonGroup == ButtonGroup)
                other.Deselect();
    }

    public void Deselect()
    {
        if (!selected)
            return;
        selected = false;
        OnClick.Tween.Stop();
        Idle.Tween.Stop();
        OnDeselect.Tween.Play(Object);
    }

    protected override void Start()
    {
        if (Get<Button>() is { } button)
            button.OnClick += Select;
        // Two that move one button would pull against each other.
        Get<PressedLook>()?.Enabled = false;
        Idle.Tween.Play(Object);
        OnClick.Tween.OnComplete += () =>
        {
            if (ContinueIdleAfterClicked)
                Idle.Tween.Play(Object);
        };
    }
}
