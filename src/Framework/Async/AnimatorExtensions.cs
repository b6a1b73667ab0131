using Korvu.Engine.Animation;

namespace Korvu.Utilities;

/// <summary>Idle: the game's own creatures move by <c>KorvuAnimationController</c>.</summary>
public static class AnimatorExtensions
{
    /// <summary>
    /// Ends when the first layer's state has played once, or only that of the expected name; also when the animator is
    /// gone or off.
    /// </summary>
    public static async Task WaitAnimationCompleteAsync(
        this Animator _animator, string? _expectedState = null, CancellationToken _cancellationToken = default)
    {
        while (!_cancellationToken.IsCancellationRequested && _animator.IsAlive() && _animator.IsActiveAndEnabled)
        {
            if (_animator.CurrentState() is { } state && (_expectedState ?? state.Name) == state.Name
                && _animator.NormalizedTime() >= 1)
                return;
            await _animator.World.MainThread.NextFrame().WaitAsync(_cancellationToken);
        }
    }
}
