/*
 * Plays the animation of a TweenEntry on the component's own object when it is enabled or told to,
 * and puts the object back when it is disabled.
 */
namespace Korvu.Game.UI.Tweening;

public sealed class TweenAnimator : Component, ITweenAnimator
{
    public TweenEntry Tween { get; set; } = new();

    public bool AutoPlay { get; set; } = true;

    public bool IsAnimating => Tween.Tween.IsAnimating;

    public void Play()
    {
        Stop();
        Tween.Tween.Play(Object);
    }

    public void Stop() => Tween.Tween.Stop();

    public void Reset() => Tween.Tween.Reset(Object);

    /// <summary>The delay also applies to later calls of <see cref="Play"/>.</summary>
    public void PlayWithDelay(float _delay)
    {
        Tween.Tween.SetDelayOverride(_delay);
        Play();
    }

    protected override void OnEnable()
    {
        if (AutoPlay)
            Play();
    }

    protected override void OnDisable()
    {
        // Stops first, so that no running tween overwrites the values that Reset restores.
        Stop();
        Reset();
    }
}
