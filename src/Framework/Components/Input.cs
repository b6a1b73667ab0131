using Korvu.Engine.Inputs;

namespace Quorvell.QVUtils;

/// <summary>The player's touch in the current frame. The mouse counts as a finger.</summary>
public static class Input
{
    static Vector3 lastTouchPos;

    public static bool JustTouchedDown => IsTouchInPhase(TouchPhase.Began);

    /// <summary>Whether the player has just touched the screen or pressed a key to continue.</summary>
    public static bool WantsToContinue =>
        JustTouchedDown || World.Current.Input.WasPressed(Key.Enter) || World.Current.Input.WasPressed(Key.Space);

    public static bool IsTouching => GetTouchCount() == 1;

    public static bool JustTouchedUp => IsTouchInPhase(TouchPhase.Ended);

    /// <summary>
    /// Gets the position of the finger in pixels from the lower left corner. Without a touch, returns false and the
    /// last known position.
    /// </summary>
    public static bool GetTouchPosition(out Vector3 _outPosition)
    {
        var isTouching = IsTouching;
        if (isTouching)
            lastTouchPos = new Vector3(World.Current.Input.GetTouch(0).Position, 0);
        _outPosition = lastTouchPos;
        return isTouching;
    }

    public static int GetTouchCount() => World.Current.Input.TouchCount;

    static bool IsTouchInPhase(TouchPhase phase) => IsTouching && World.Current.Input.GetTouch(0).Phase == phase;
}
