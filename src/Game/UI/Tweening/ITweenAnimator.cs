/*
 * Lets callers ask any animator in the same way whether its tweens are running.
 */
namespace Korvu.Game.UI.Tweening;

public interface ITweenAnimator
{
    bool IsAnimating { get; }
}
