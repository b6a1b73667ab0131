namespace Korvu.Engine.Inputs;

/// <summary>What the player does with pointer and keys in this frame. The mouse is one finger; the host feeds it before each step.</summary>
public sealed class Input
{
    Touch touch;
    bool isDown;

    /// <summary>1 from the frame of the press to the frame of the release, that one included.</summary>
    public int TouchCount { get; private set; }

    /// <summary>Where the pointer is, pressed or not, in pixels from the lower left corner.</summary>
    public Vector2 PointerPosition { get; private set; }

    public Touch GetTouch(int index) =>
        index == 0 && TouchCount == 1 ? touch : throw new ArgumentOutOfRangeException(nameof(index), index, "No such touch in this frame.");

    /// <summary>Tells where the pointer is and whether it is pressed, once before each frame.</summary>
    public void FeedPointer(Vector2 position, bool pressed)
    {
        var moved = position - PointerPosition;
        PointerPosition = position;
        if (!pressed && !isDown)
            return;
        var phase = (isDown, pressed) switch
        {
            (false, true) => TouchPhase.Began,
            (true, false) => TouchPhase.Ended,
            _ => moved == Vector2.Zero ? TouchPhase.Stationary : TouchPhase.Moved,
        };
        touch = new Touch(phase, position, phase == TouchPhase.Began ? Vector2.Zero : moved);
        TouchCount = 1;
        isDown = pressed;
    }

    internal void EndFrame()
    {
        if (!isDown)
            TouchCount = 0;
    }
}
