namespace Korvu.Engine.Rendering;

/// <summary>
/// The area that the game draws on, in pixels; heights count from the bottom. Without a window it keeps the size it is
/// given.
/// </summary>
public sealed class Screen
{
    public int Width { get; private set; } = 1280;

    public int Height { get; private set; } = 720;

    /// <summary>Pixels per point: 2 on a high-density screen.</summary>
    public float Density { get; private set; } = 1;

    public Vector2 Size => new(Width, Height);

    public float Aspect => (float)Width / Height;

    /// <summary>Left, bottom, width and height of the part that no bezel or notch covers.</summary>
    public Vector4 SafeArea => new(0, 0, Width, Height);

    /// <summary>Frames a second at most; 0 for as many as the machine can draw.</summary>
    public int TargetFrameRate { get; set; } = 60;

    /// <summary>Whether the player's keys go to this game and to no other program.</summary>
    public bool HasFocus
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            OnFocusChanged?.Invoke(value);
        }
    } = true;

    /// <summary>The player has come back to the game, or gone to another window.</summary>
    public event Action<bool>? OnFocusChanged;

    public bool IsMinimized { get; set; }

    /// <summary>Somebody asks for the game from outside: its window comes forward, and this is false again.</summary>
    public bool IsCalled { get; set; }

    /// <summary>A picture of the screen that the window saves after its next frame, enlarged by a factor.</summary>
    public (string File, int Factor)? Capture { get; set; }

    /// <summary>Raised after a change of size.</summary>
    public event Action? Resized;

    public void Resize(int width, int height, float density = 1)
    {
        // A minimised window has no size; what is laid out keeps the one before.
        if (width < 1 || height < 1 || (width, height, density) == (Width, Height, Density))
            return;
        (Width, Height, Density) = (width, height, density);
        Resized?.Invoke();
    }
}
