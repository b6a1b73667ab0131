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
            Play(OnShow.Tween);
    }

    public void Hide()
    {
        if (!Object.IsActive || OnHide.Tween.IsAnimating)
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

    /// <summary>One at a time: the end of a goodbye would take away what has come back meanwhile.</summary>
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
