/*
 * Collects pointer, key and text input so that game code can poll it during a frame. SetPointer,
 * SetKey and AddTypedText feed it, and EndFrame clears what lasts for one frame, while held keys
 * and a held pointer carry over. The feeding calls therefore belong before the frame's reads, and
 * EndFrame after them.
 */
namespace Korvu.Engine.Inputs;

/// <summary>The player's input in the current frame. The mouse counts as one finger.</summary>
public sealed class Input
{
    readonly HashSet<Key> heldKeys = [], pressedKeys = [], repeatedKeys = [];
    readonly List<char> typedCharacters = [];
    Touch touch;
    bool isPointerDown;

    /// <summary>Grows while the player uses the mouse or the keyboard.</summary>
    public int ActivityCount { get; private set; }

    /// <summary>1 while the mouse button is held and in the frame of its release, otherwise 0.</summary>
    public int TouchCount { get; private set; }

    /// <summary>In pixels from the lower left corner of the window.</summary>
    public Vector2 PointerPosition { get; private set; }

    public float WheelNotches { get; private set; }

    public IReadOnlyList<char> TypedCharacters => typedCharacters;

    /// <summary>
    /// Empties the list, so a second reader in the same frame does not get the same text again.
    /// </summary>
    public string ConsumeTypedText()
    {
        var typedText = string.Concat(typedCharacters);
        typedCharacters.Clear();
        return typedText;
    }

    public Clipboard Clipboard { get; set; } = new();

    public bool IsShortcutModifierHeld => OperatingSystem.IsMacOS()
        ? IsHeld(Key.LeftSuper) || IsHeld(Key.RightSuper)
        : IsHeld(Key.LeftControl) || IsHeld(Key.RightControl);

    public bool IsShiftHeld => IsHeld(Key.LeftShift) || IsHeld(Key.RightShift);

    public Touch GetTouch(int index) =>
        index == 0 && TouchCount == 1 ? touch
        : throw new ArgumentOutOfRangeException(nameof(index), index, "No such touch in this frame.");

    public bool IsHeld(Key key) => heldKeys.Contains(key);

    public bool WasPressed(Key key) => pressedKeys.Contains(key);

    /// <summary>Removes the key press, so that Escape closes only one popup.</summary>
    public bool ConsumePress(Key key) => pressedKeys.Remove(key);

    public bool WasPressedOrRepeated(Key key) => pressedKeys.Contains(key) || repeatedKeys.Contains(key);

    public void SetPointer(Vector2 position, bool isPressed, float wheelNotches = 0)
    {
        var wasPointerDown = isPointerDown;
        // Needs the position of the previous call, so it is computed before PointerPosition is
        // overwritten.
        var movement = position - PointerPosition;
        if (isPressed || wheelNotches != 0 || movement != Vector2.Zero)
            ActivityCount++;
        (PointerPosition, WheelNotches) = (position, wheelNotches);
        // Hovering makes no touch. A release gets past this check because the pointer was still
        // down in the previous call.
        if (!isPressed && !wasPointerDown)
            return;
        var phase = (wasPointerDown, isPressed) switch
        {
            (false, true) => TouchPhase.Began,
            (true, false) => TouchPhase.Ended,
            _ => movement == Vector2.Zero ? TouchPhase.Stationary : TouchPhase.Moved,
        };
        // Movement that led up to the press is not part of the touch, so its first delta is zero.
        touch = new Touch(phase, position, phase == TouchPhase.Began ? Vector2.Zero : movement);
        TouchCount = 1;
        isPointerDown = isPressed;
    }

    public void SetKey(Key key, bool isHeld, bool isRepeatedBySystem = false)
    {
        if (isHeld)
            ActivityCount++;
        // Add returns false for a key that is already held, so a press is recorded once however
        // often it is reported. A release leaves pressedKeys alone, so a quick tap within one
        // frame is still seen by WasPressed.
        if (!isHeld)
            heldKeys.Remove(key);
        else if (heldKeys.Add(key))
            pressedKeys.Add(key);
        else if (isRepeatedBySystem)
            repeatedKeys.Add(key);
    }

    public void AddTypedText(ReadOnlySpan<char> text) => typedCharacters.AddRange(text);

    internal void EndFrame()
    {
        // A released touch stays until here so that the frame can read its Ended phase.
        if (!isPointerDown)
            TouchCount = 0;
        WheelNotches = 0;
        pressedKeys.Clear();
        repeatedKeys.Clear();
        typedCharacters.Clear();
    }
}
