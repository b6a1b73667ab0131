namespace Korvu.Engine.Windows;

/// <summary>
/// Reduces the frame rate while the game is in the background, or while there is no input and only small decorations
/// move.
/// </summary>
public sealed class FramePace(World world)
{
    const int BackgroundRate = 20, IdleRate = 24;

    /// <summary>The seconds without input or animations after which the frame rate is reduced.</summary>
    const float IdleAfter = 3;

    /// <summary>The seconds without input or animations that count as a long break.</summary>
    const float LongBreak = 10;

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

    /// <summary>Must be called in each frame. Returns true once in each long break.</summary>
    public bool Update(float seconds)
    {
        var previousSeconds = idleSeconds;
        idleSeconds = world.Input.ActivityCount == lastActivityCount && world.Tweens.IsIdle ? idleSeconds + seconds : 0;
        lastActivityCount = world.Input.ActivityCount;
        return previousSeconds < LongBreak && idleSeconds >= LongBreak;
    }
}
