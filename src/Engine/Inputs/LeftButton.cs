namespace Korvu.Engine.Inputs;

/// <summary>
/// The left button as the game sees it, frame by frame. A tap can begin and end between two looks at the button; it is
/// shown as pressed for one frame, so that it still clicks.
/// </summary>
public sealed class LeftButton
{
    bool isShown, hasUnseenPress;

    /// <summary>Whether the button counts as pressed in this frame.</summary>
    /// <param name="isDown">How the window found the button when it last looked.</param>
    /// <param name="wasPressed">Whether the system saw a press since the last frame.</param>
    /// <param name="isHeld">Whether the system sees the button down now, perhaps later than the window.</param>
    public bool Show(bool isDown, bool wasPressed, bool isHeld)
    {
        hasUnseenPress = !isDown && (hasUnseenPress || wasPressed);
        var isTap = hasUnseenPress && !isHeld && !isShown;
        if (isTap)
            hasUnseenPress = false;
        return isShown = isDown || isTap;
    }
}
