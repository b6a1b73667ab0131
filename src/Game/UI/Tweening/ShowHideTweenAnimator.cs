namespace Korvu.Game.UI.Tweening;

public sealed class ShowHideTweenAnimator : Component
{
    public TweenEntry OnShow { get; set; } = new();

    public TweenEntry OnHide { get; set; } = new();

    /// <summary>
    /// Whether <see cref="OnShow"/> also plays when the object is activated without <see cref="Show"/>.
    /// </summary>
    public bool PlaysWhenActivated { get; set; } = true;

    public bool DeactivatesAfterHiding { get; set; } = true;

    public bool IsShown => Object.IsActive && !OnHide.Tween.IsAnimating;

    public void Show()
    {
        var wasActive = Object.IsActive;
        Object.SetActive(true);
        // If the object was inactive and PlaysWhenActivated is set, OnEnable has already started the animation.
        if (wasActive || !PlaysWhenActivated)
            Play(OnShow.Tween);
    }

    public void Hide()
    {
        if (!IsShown)
            return;
        OnHide.Tween.OnComplete -= FinishHiding;
        OnHide.Tween.OnComplete += FinishHiding;
        Play(OnHide.Tween);
    }

    protected override void OnEnable()
    {
        if (PlaysWhenActivated)
            Play(OnShow.Tween);
    }

    void Play(TweenData tween)
    {
        OnShow.Tween.Stop();
        // Stop the hide animation as well, because FinishHiding could deactivate an object that is shown again.
        OnHide.Tween.Stop();
        tween.Play(Object);
    }

    void FinishHiding()
    {
        if (DeactivatesAfterHiding)
            Object.SetActive(false);
    }
}
