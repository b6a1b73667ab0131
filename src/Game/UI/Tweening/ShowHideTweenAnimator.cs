namespace Korvu.Game.UI.Tweening;

/// <summary>Plays one animation when its object is shown and another one when it is hidden.</summary>
public sealed class ShowHideTweenAnimator : Component
{
    public TweenEntry OnShow { get; set; } = new();

    public TweenEntry OnHide { get; set; } = new();

    /// <summary>
    /// Whether <see cref="OnShow"/> also plays when the object is activated without <see cref="Show"/>.
    /// </summary>
    public bool AutoPlayOnShow { get; set; } = true;

    public bool DisableGameobjectAfterOnHideTween { get; set; } = true;

    /// <summary>Whether the object is visible and not being hidden.</summary>
    public bool IsShown => Object.IsActive && !OnHide.Tween.IsAnimating;

    public void Show()
    {
        var wasActive = Object.IsActive;
        Object.SetActive(true);
        // If the object was inactive and AutoPlayOnShow is set, OnEnable has already started the animation.
        if (wasActive || !AutoPlayOnShow)
            Play(OnShow.Tween);
    }

    public void Hide()
    {
        if (!IsShown)
            return;
        OnHide.Tween.OnComplete -= DeactivateAfterHiding;
        OnHide.Tween.OnComplete += DeactivateAfterHiding;
        Play(OnHide.Tween);
    }

    protected override void OnEnable()
    {
        if (AutoPlayOnShow)
            Play(OnShow.Tween);
    }

    /// <summary>
    /// Plays one animation and stops the other. Otherwise the end of <see cref="OnHide"/> could deactivate an object
    /// that is shown again.
    /// </summary>
    void Play(TweenData tween)
    {
        OnShow.Tween.Stop();
        OnHide.Tween.Stop();
        tween.Play(Object);
    }

    void DeactivateAfterHiding()
    {
        if (DisableGameobjectAfterOnHideTween)
            Object.SetActive(false);
    }
}
