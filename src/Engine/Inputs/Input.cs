namespace Korvu.Engine.Inputs;

/// <summary>
/// What the player does with pointer and keys in this frame. The mouse is one finger; the host feeds it before each
/// step.
/// </summary>
public sealed class Input
{
    readonly HashSet<Key> held = [], struck = [], repeated = [];
    readonly List<char> typed = [];
    Touch touch;
    bool isDown;

    /// <summary>Grows as long as the player does anything.</summary>
    public int Deeds { get; private set; }

    /// <summary>1 from the frame of the press to the frame of the release, that one included.</summary>
    public int TouchCount { get; private set; }

    /// <summary>Where the pointer is, pressed or not, in pixels from the lower left corner.</summary>
    public Vector2 PointerPosition { get; private set; }

    /// <summary>How far the wheel was turned, in notches; up is positive.</summary>
    public float Wheel { get; private set; }

    /// <summary>The characters typed in this frame, as the player's keyboard writes them.</summary>
    public IReadOnlyList<char> Typed => typed;

    /// <summary>
    /// The characters typed in this frame. Nobody else finds them any more, so that they are written once.
    /// </summary>
    public string TakeTyped()
    {
        var taken = string.Concat(typed);
        typed.Clear();
        return taken;
    }

    public Clipboard Clipboard { get; set; } = new();

    /// <summary>Whether the key that starts shortcuts is held: control, or command on a Mac.</summary>
    public bool IsShortcutHeld => OperatingSystem.IsMacOS()
        ? IsHeld(Key.LeftSuper) || IsHeld(Key.RightSuper)
        : IsHeld(Key.LeftControl) || IsHeld(Key.RightControl);

    public bool IsShiftHeld => IsHeld(Key.LeftShift) || IsHeld(Key.RightShift);

    public Touch GetTouch(int index) =>
        index == 0 && TouchCount == 1 ? touch
        : throw new ArgumentOutOfRangeException(nameof(index), index, "No such touch in this frame.");

    public bool IsHeld(Key key) => held.Contains(key);

    /// <summary>Whether the key went down in this frame.</summary>
    public bool WasStruck(Key key) => struck.Contains(key);

    /// <summary>
    /// Whether the key went down in this frame. Nobody else finds it struck any more, so that one press closes one
    /// thing.
    /// </summary>
    public bool Take(Key key) => struck.Remove(key);

    /// <summary>Whether the key went down or repeats because it is held, as in writing.</summary>
    public bool WasTyped(Key key) => struck.Contains(key) || repeated.Contains(key);

    /// <summary>Tells where the pointer is and whether it is pressed, once before each frame.</summary>
    public void FeedPointer(Vector2 position, bool pressed, float wheel = 0)
    {
        var moved = position - PointerPosition;
        if (pressed || wheel != 0 || moved != Vector2.Zero)
            Deeds++;
        (PointerPosition, Wheel) = (position, wheel);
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

    /// <summary>
    /// Tells whether a key is held, once before each frame; <paramref name="repeats"/> marks the keyboard's own
    /// repetition.
    /// </summary>
    public void FeedKey(Key key, bool isHeld, bool repeats = false)
    {
        if (isHeld)
            Deeds++;
        if (!isHeld)
            held.Remove(key);
        else if (held.Add(key))
            struck.Add(key);
        else if (repeats)
            repeated.Add(key);
    }

    public void FeedText(ReadOnlySpan<char> text) => typed.AddRange(text);

    internal void EndFrame()
    {
        if (!isDown)
            TouchCount = 0;
        Wheel = 0;
        struck.Clear();
        repeated.Clear();
        typed.Clear();
    }
}
