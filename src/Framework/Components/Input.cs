using Korvu.Engine.Inputs;

namespace Quorvell.QVUtils;

/// <summary>One finger on the screen, or the mouse in its place.</summary>
public static class Input
{
    static Vector3 lastTouchPos;

    public static bool JustTouchedDown => IsIn(TouchPhase.Began);

    /// <summary>
    /// A touch, or a key in its place: the player has read enough. Like a touch it answers all who wait for it.
    /// </summary>
    public static bool JustWentOn =>
        JustTouchedDown || World.Current.Input.WasStruck(Key.Enter) || World.Current.Input.WasStruck(Key.Space);

    public static bool IsTouching => GetTouchCount() == 1;

    public static bool JustTouchedUp => IsIn(TouchPhase.Ended);

    /// <summary>
    /// Where the finger is, in pixels from the lower left corner; false, with the last known place, where there is
    /// none.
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

    static bool IsIn(TouchPhase phase) => IsTouching && World.Current.Input.GetTouch(0).Phase == phase;
}
