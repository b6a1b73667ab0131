using Korvu.Engine.Inputs;

namespace Quorvell.QVUtils;

/// <summary>Simplified input with one finger, or with the mouse.</summary>
public static class Input
{
    static Vector3 lastTouchPos;

    public static bool JustTouchedDown => IsTouchInPhase(TouchPhase.Began);

    /// <summary>
    /// True when the player touches the screen or presses a key to continue. Other components can still react to the
    /// same key.
    /// </summary>
    public static bool JustContinued =>
        JustTouchedDown || World.Current.Input.WasPressed(Key.Enter) || World.Current.Input.WasPressed(Key.Space);

    public static bool IsTouching => GetTouchCount() == 1;

    public static bool JustTouchedUp => IsTouchInPhase(TouchPhase.Ended);

    /// <summary>
    /// The position of the finger in pixels from the lower left corner. Returns false and the last known position if
    /// there is no touch.
    /// </summary>
    public static bool GetTouchPosition(out Vector3 _outPosition)
    {
        var touches = IsTouching;
        if (touches)
            lastTouchPos = new Vector3(World.Current.Input.GetTouch(0).Position, 0);
        _outPosition = lastTouchPos;
        return touches;
    }

    public static int GetTouchCount() => World.Current.Input.TouchCount;

    static bool IsTouchInPhase(TouchPhase phase) => IsTouching && World.Current.Input.GetTouch(0).Phase == phase;
}
