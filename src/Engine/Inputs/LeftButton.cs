namespace Korvu.Engine.Inputs;

/// <summary>
/// The state of the left mouse button. A short click can begin and end between two frames. The button then counts as
/// pressed for one frame, so that the click is not lost.
/// </summary>
public sealed class LeftButton
{
    bool wasReported, hasUnseenPress;

    /// <summary>Whether the button counts as pressed in this frame.</summary>
    /// <param name="isDown">The state that the window has read.</param>
    /// <param name="wasPressed">Whether the system has reported a press since the last frame.</param>
    /// <param name="isHeld">The state in the system, which may be newer than that of the window.</param>
    public bool Update(bool isDown, bool wasPressed, bool isHeld)
    {
        hasUnseenPress = !isDown && (hasUnseenPress || wasPressed);
        var isTap = hasUnseenPress && !isHeld && !wasReported;
        if (isTap)
            hasUnseenPress = false;
        return wasReported = isDown || isTap;
    }
}
