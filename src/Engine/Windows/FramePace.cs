namespace Korvu.Engine.Windows;

/// <summary>
/// Reduces the number of frames per second when nobody is looking, or when only small decorations are moving.
/// </summary>
public sealed class FramePace(World world)
{
    const int BackgroundRate = 20, IdleRate = 24;

    /// <summary>The time without input or animations, in seconds, after which the frame rate is reduced.</summary>
    const float IdleAfter = 3, InactiveAfter = 10;

    int lastActivityCount;
    float idleSeconds;

    /// <summary>0 means no limit.</summary>
    public int FramesPerSecond => world.Screen.TargetFrameRate is > 0 and var target
        ? Math.Min(target, !world.Screen.HasFocus ? BackgroundRate : idleSeconds >= IdleAfter ? IdleRate : target) : 0;

    /// <summary>Updates the state after each frame. Returns true when the player has just become inactive.</summary>
    public bool Update(float seconds)
    {
        var before = idleSeconds;
        idleSeconds = world.Input.ActivityCount == lastActivityCount && world.Tweens.IsIdle ? idleSeconds + seconds : 0;
        lastActivityCount = world.Input.ActivityCount;
        return before < InactiveAfter && idleSeconds >= InactiveAfter;
    }
}
