namespace Korvu.Engine.Windows;

/// <summary>
/// How many frames a second are worth their price: fewer where nobody looks, or where nothing moves but petals and
/// breath.
/// </summary>
public sealed class FramePace(World world)
{
    const int InBackground = 20, InCalm = 24;

    /// <summary>Seconds without a deed of the player or a movement that begins and ends.</summary>
    const float CalmAfter = 3, RestAfter = 10;

    int deeds;
    float calm;

    /// <summary>0 for as many as the machine can draw.</summary>
    public int FramesPerSecond => world.Screen.TargetFrameRate is > 0 and var most
        ? Math.Min(most, !world.Screen.HasFocus ? InBackground : calm >= CalmAfter ? InCalm : most) : 0;

    /// <summary>
    /// Looks at what the player has done for a frame that took this many seconds. True when the player has just begun
    /// to rest.
    /// </summary>
    public bool Watch(float seconds)
    {
        var before = calm;
        calm = world.Input.Deeds == deeds && world.Tweens.IsIdle ? calm + seconds : 0;
        deeds = world.Input.Deeds;
        return before < RestAfter && calm >= RestAfter;
    }
}
