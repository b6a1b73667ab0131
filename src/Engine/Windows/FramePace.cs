namespace Korvu.Engine.Windows;

/// <summary>
/// Reduces the number of frames per second when nobody is looking, or when only small decorations are moving.
/// </summary>
public sealed class FramePace(World world)
{
    const int InBackground = 20, InCalm = 24;

    /// <summary>The time without input or animations, in seconds, after which the frame rate is reduced.</summary>
    const float CalmAfter = 3, RestAfter = 10;

    int deeds;
    float calm;

    /// <summary>0 means no limit.</summary>
    public int FramesPerSecond => world.Screen.TargetFrameRate is > 0 and var most
        ? Math.Min(most, !world.Screen.HasFocus ? InBackground : calm >= CalmAfter ? InCalm : most) : 0;

    /// <summary>Updates the state after each frame. Returns true when the player has just become inactive.</summary>
    public bool Watch(float seconds)
    {
        var before = calm;
        calm = world.Input.Deeds == deeds && world.Tweens.IsIdle ? calm + seconds : 0;
        deeds = world.Input.Deeds;
        return before < RestAfter && calm >= RestAfter;
    }
}
