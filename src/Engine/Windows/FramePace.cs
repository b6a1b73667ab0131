namespace Korvu.Engine.Windows;

/// <summary>
/// Reduces the frame rate while the game is in the background, or while there is no input and only small decorations
/// move.
/// </summary>
public sealed class FramePace(World world)
{
    const int BackgroundRate = 20, IdleRate = 24;

    /// <summary>
    /// The number of seconds without input or animations after which the frame rate is reduced, and after which the
    /// player counts as inactive.
    /// </summary>
    const float IdleAfter = 3, InactiveAfter = 10;

    int lastActivityCount;
    float idleSeconds;

    /// <summary>The frame rate, or 0 for no limit.</summary>
    public int FramesPerSecond
    {
        get
        {
            var target = world.Screen.TargetFrameRate;
            if (target <= 0)
                return 0;
            if (!world.Screen.HasFocus)
                return Math.Min(target, BackgroundRate);
            return idleSeconds >= IdleAfter ? Math.Min(target, IdleRate) : target;
        }
    }

    /// <summary>Updates the state after each frame. Returns true when the player has just become inactive.</summary>
    public bool Update(float seconds)
    {
        var previousSeconds = idleSeconds;
        idleSeconds = world.Input.ActivityCount == lastActivityCount && world.Tweens.IsIdle ? idleSeconds + seconds : 0;
        lastActivityCount = world.Input.ActivityCount;
        return previousSeconds < InactiveAfter && idleSeconds >= InactiveAfter;
    }
}
