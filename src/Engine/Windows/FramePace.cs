namespace Korvu.Engine.Windows;

/// <summary>Reduces the frame rate while the game is in the background, or without input and animations.</summary>
public sealed class FramePace(World world)
{
    const int BackgroundFrameRate = 20, IdleFrameRate = 24;
    const float IdleAfterSeconds = 3, LongIdleSeconds = 10;

    int lastActivityCount;
    float idleSeconds;

    public int FrameRateLimit
    {
        get
        {
            var normalRate = world.Screen.TargetFrameRate;
            if (normalRate <= 0)
                return 0;
            if (!world.Screen.HasFocus)
                return Math.Min(normalRate, BackgroundFrameRate);
            return idleSeconds >= IdleAfterSeconds ? Math.Min(normalRate, IdleFrameRate) : normalRate;
        }
    }

    /// <summary>Must be called in each frame. Returns whether a long break has just begun.</summary>
    public bool Update(float seconds)
    {
        var previousIdleSeconds = idleSeconds;
        idleSeconds =
            world.Input.ActivityCount == lastActivityCount && world.Tweens.IsIdle ? idleSeconds + seconds : 0;
        lastActivityCount = world.Input.ActivityCount;
        return previousIdleSeconds < LongIdleSeconds && idleSeconds >= LongIdleSeconds;
    }
}
