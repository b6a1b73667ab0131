namespace Korvu.Game.UI.Tweening;

/// <summary>Plays one animation when its object is shown and another one when it is hidden.</summary>
public sealed class ShowHideTweenAnimator : Component
{
    public TweenEntry OnShow { get; set; } = new();

    public TweenEntry OnHide { get; set; } = new();

    public bool AutoPlayOnShow { get; set; } = true;

    public bool DisableGameobjectAfterOnHideTween { get; set; } = true;

    /// <summary>Whether the object is visible and not being hidden.</summary>
    public bool IsShown => Object.IsActive && !OnHide.Tween.IsAnimating;

    public void Show()
    {
        var wasActive = Object.IsActive;
        Object.SetActive(true);
        // Activating the object has already started the animation.
        if (wasActive || !AutoPlayOnShow)
            Play(OnShow.Tween);
    }

    public void Hide()
    {
        if (!IsShown)
            return;
        OnHide.Tween.OnComplete -= HideComplete;
        OnHide.Tween.OnComplete += HideComplete;
        Play(OnHide.Tween);
    }

    protected override void OnEnable()
    {
        if (AutoPlayOnShow)
            Play(OnShow.Tween);
    }

    /// <summary>
    /// Only one animation may run. Otherwise the end of the hiding animation would deactivate an object that has been
    /// shown again.
    /// </summary>
    void Play(TweenData tween)
    {
        OnShow.Tween.Stop();
        OnHide.Tween.Stop();
        tween.Play(Object);
    }

    void HideComplete()
    {
        if (DisableGameobjectAfterOnHideTween)
            Object.SetActive(false);
    }
}
