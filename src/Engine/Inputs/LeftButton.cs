namespace Korvu.Engine.Inputs;

/// <summary>
/// The state of the left mouse button. A short click can begin and end between two frames. The button then counts as
/// pressed for one frame, so that the click is not lost.
/// </summary>
public sealed class LeftButton
{
    bool countedAsPressed, hasUnseenPress;

    /// <summary>Returns whether the button counts as pressed in this frame.</summary>
    /// <param name="isDownInWindow">Whether the button was down when the window last read its state.</param>
    /// <param name="wasPressed">Whether the operating system has reported a press since the last frame.</param>
    /// <param name="isDownInSystem">Whether the operating system says that the button is down now.</param>
    public bool Update(bool isDownInWindow, bool wasPressed, bool isDownInSystem)
    {
        hasUnseenPress = !isDownInWindow && (hasUnseenPress || wasPressed);
        var isTap = hasUnseenPress && !isDownInSystem && !countedAsPressed;
        if (isTap)
            hasUnseenPress = false;
        return countedAsPressed = isDownInWindow || isTap;
    }
}
