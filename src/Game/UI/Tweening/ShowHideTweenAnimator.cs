namespace Korvu.Game.UI.Tweening;

/// <summary>Lets its object appear and disappear with an animation each.</summary>
public sealed class ShowHideTweenAnimator : Component
{
    public TweenEntry OnShow { get; set; } = new();

    public TweenEntry OnHide { get; set; } = new();

    public bool AutoPlayOnShow { get; set; } = true;

    public bool DisableGameobjectAfterOnHideTween { get; set; } = true;

    public void Show()
    {
        var wasActive = Object.IsActive;
        Object.SetActive(true);
        // Switching it on has played the animation already.
        if (wasActive || !AutoPlayOnShow)
            OnShow.Tween.Play(Object);
    }

    public void Hide()
    {
        if (!Object.IsActive)
            return;
        OnHide.Tween.OnComplete -= HideComplete;
        OnHide.Tween.OnComplete += HideComplete;
        OnHide.Tween.Play(Object);
    }

    protected override void OnEnable()
    {
        if (AutoPlayOnShow)
            OnShow.Tween.Play(Object);
    }

    void HideComplete()
    {
        if (DisableGameobjectAfterOnHideTween)
            Object.SetActive(false);
    }
}
