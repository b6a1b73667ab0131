using Korvu.Engine.Inputs;

namespace Quorvell.QVUtils;

/// <summary>
/// A pressed mouse button counts as a touch. With several fingers, only <see cref="GetTouchCount"/> reports touches.
/// </summary>
public static class Input
{
    static Vector3 lastTouchPos;

    public static bool JustTouchedDown => IsTouchInPhase(TouchPhase.Began);

    public static bool WantsToContinue =>
        JustTouchedDown || World.Current.Input.WasPressed(Key.Enter) || World.Current.Input.WasPressed(Key.Space);

    public static bool IsTouching => GetTouchCount() == 1;

    public static bool JustTouchedUp => IsTouchInPhase(TouchPhase.Ended);

    /// <summary>Without a touch, returns false and the last known position.</summary>
    /// <param name="_outPosition">In pixels from the lower left corner.</param>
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
