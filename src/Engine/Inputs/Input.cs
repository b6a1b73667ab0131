namespace Korvu.Engine.Inputs;

/// <summary>The player's input in the current frame. The mouse counts as one finger.</summary>
public sealed class Input
{
    readonly HashSet<Key> heldKeys = [], pressedKeys = [], repeatedKeys = [];
    readonly List<char> typedCharacters = [];
    Touch touch;
    bool isPointerDown;

    /// <summary>Increases with every input.</summary>
    public int ActivityCount { get; private set; }

    /// <summary>1 while the pointer is pressed and in the frame in which it is released, otherwise 0.</summary>
    public int TouchCount { get; private set; }

    /// <summary>The position of the pointer in pixels from the lower left corner, even if it is not pressed.</summary>
    public Vector2 PointerPosition { get; private set; }

    /// <summary>The movement of the mouse wheel in steps. Positive steps scroll up.</summary>
    public float Wheel { get; private set; }

    /// <summary>The characters that were typed in this frame.</summary>
    public IReadOnlyList<char> TypedCharacters => typedCharacters;

    /// <summary>
    /// Returns the characters that were typed in this frame and removes them, so that only one component uses them.
    /// </summary>
    public string ConsumeTypedText()
    {
        var typedText = string.Concat(typedCharacters);
        typedCharacters.Clear();
        return typedText;
    }

    public Clipboard Clipboard { get; set; } = new();

    /// <summary>Whether the modifier key for shortcuts is held: Control, or Command on a Mac.</summary>
    public bool IsShortcutModifierHeld => OperatingSystem.IsMacOS()
        ? IsHeld(Key.LeftSuper) || IsHeld(Key.RightSuper)
        : IsHeld(Key.LeftControl) || IsHeld(Key.RightControl);

    public bool IsShiftHeld => IsHeld(Key.LeftShift) || IsHeld(Key.RightShift);

    public Touch GetTouch(int index) =>
        index == 0 && TouchCount == 1 ? touch
        : throw new ArgumentOutOfRangeException(nameof(index), index, "No such touch in this frame.");

    public bool IsHeld(Key key) => heldKeys.Contains(key);

    /// <summary>Whether the key was pressed in this frame.</summary>
    public bool WasPressed(Key key) => pressedKeys.Contains(key);

    /// <summary>
    /// Returns whether the key was pressed in this frame, and removes the key press. So Escape closes only one popup.
    /// </summary>
    public bool ConsumePress(Key key) => pressedKeys.Remove(key);

    /// <summary>Whether the key was pressed in this frame, or is repeated because the player holds it.</summary>
    public bool WasTyped(Key key) => pressedKeys.Contains(key) || repeatedKeys.Contains(key);

    /// <summary>Sets the state of the pointer for the next frame.</summary>
    public void SetPointer(Vector2 position, bool pressed, float wheel = 0)
    {
        var movement = position - PointerPosition;
        if (pressed || wheel != 0 || movement != Vector2.Zero)
            ActivityCount++;
        (PointerPosition, Wheel) = (position, wheel);
        if (!pressed && !isPointerDown)
            return;
        var phase = (isPointerDown, pressed) switch
        {
            (false, true) => TouchPhase.Began,
            (true, false) => TouchPhase.Ended,
            _ => movement == Vector2.Zero ? TouchPhase.Stationary : TouchPhase.Moved,
        };
        touch = new Touch(phase, position, phase == TouchPhase.Began ? Vector2.Zero : movement);
        TouchCount = 1;
        isPointerDown = pressed;
    }

    /// <summary>
    /// Sets the state of a key for the next frame. <paramref name="repeats"/> means that the operating system repeats
    /// the key because the player holds it.
    /// </summary>
    public void SetKey(Key key, bool isHeld, bool repeats = false)
    {
        if (isHeld)
            ActivityCount++;
        if (!isHeld)
            heldKeys.Remove(key);
        else if (heldKeys.Add(key))
            pressedKeys.Add(key);
        else if (repeats)
            repeatedKeys.Add(key);
    }

    public void AddTypedText(ReadOnlySpan<char> text) => typedCharacters.AddRange(text);

    internal void EndFrame()
    {
        if (!isPointerDown)
            TouchCount = 0;
        Wheel = 0;
        pressedKeys.Clear();
        repeatedKeys.Clear();
        typedCharacters.Clear();
    }
}
