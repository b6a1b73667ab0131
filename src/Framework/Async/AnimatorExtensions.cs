/*
 * Lets asynchronous code wait for an animation by checking the animator once per frame.
 */
using Korvu.Engine.Animation;

namespace Korvu.Utilities;

/// <summary>Currently unused.</summary>
public static class AnimatorExtensions
{
    public static async Task WaitAnimationCompleteAsync(
        this Animator _animator, string? _expectedState = null, CancellationToken _cancellationToken = default)
    {
        // Also ends normally if the animator is destroyed or disabled, so returning does not prove
        // that the animation finished. A cancellation during the wait for a frame throws instead.
        while (!_cancellationToken.IsCancellationRequested && _animator.IsAlive() && _animator.IsActiveAndEnabled)
        {
            // Without an expected state, whichever state is current counts.
            if (_animator.CurrentState() is { } state && (_expectedState ?? state.Name) == state.Name
                && _animator.NormalizedTime() >= 1)
                return;
            await _animator.World.MainThread.NextFrame().WaitAsync(_cancellationToken);
        }
    }
}
