namespace Korvu.Engine.Inputs;

/// <summary>
/// Makes the left mouse button count as pressed for one frame if a click begins and ends between two frames.
/// </summary>
public sealed class LeftButton
{
    bool isPressed, hasWindowMissedPress;

    /// <summary>Returns whether the button counts as pressed in this frame.</summary>
    /// <param name="isDownInWindow">Whether the button was down when the window last read the input.</param>
    public bool Update(bool isDownInWindow, bool wasPressedSinceLastFrame, bool isDownNow)
    {
        hasWindowMissedPress = !isDownInWindow && (hasWindowMissedPress || wasPressedSinceLastFrame);
        var isTap = hasWindowMissedPress && !isDownNow && !isPressed;
        if (isTap)
            hasWindowMissedPress = false;
        return isPressed = isDownInWindow || isTap;
    }
}
