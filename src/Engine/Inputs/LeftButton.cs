namespace Korvu.Engine.Inputs;

/// <summary>
/// Makes the left mouse button count as pressed for one frame if a click begins and ends between two frames.
/// </summary>
public sealed class LeftButton
{
    bool countsAsPressed, isPressUnknownToWindow;

    /// <summary>Returns whether the button counts as pressed in this frame.</summary>
    /// <param name="isDownInWindow">Whether the button was down when the window last read the input.</param>
    /// <param name="isDownInSystem">
    /// Whether the button is down according to the system, which knows of a press or release before the window does.
    /// </param>
    public bool Update(bool isDownInWindow, bool wasPressedSinceLastFrame, bool isDownInSystem)
    {
        isPressUnknownToWindow = !isDownInWindow && (isPressUnknownToWindow || wasPressedSinceLastFrame);
        var isTap = isPressUnknownToWindow && !isDownInSystem && !countsAsPressed;
        if (isTap)
            isPressUnknownToWindow = false;
        return countsAsPressed = isDownInWindow || isTap;
    }
}
