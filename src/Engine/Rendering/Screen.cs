namespace Korvu.Engine.Rendering;

/// <summary>
/// The area of the window that the game draws on. Positions are in pixels from the lower left corner.
/// </summary>
public sealed class Screen
{
    public int Width { get; private set; } = 1280;

    public int Height { get; private set; } = 720;

    /// <summary>The scale that the system uses for this screen, for example 2 if its pixels are very small.</summary>
    public float Density { get; private set; } = 1;

    public Vector2 Size => new(Width, Height);

    public float Aspect => (float)Width / Height;

    /// <summary>The left edge, lower edge, width and height of the area that no camera notch covers.</summary>
    public Vector4 SafeArea => new(0, 0, Width, Height);

    /// <summary>The maximum number of frames per second, or 0 for no limit.</summary>
    public int TargetFrameRate { get; set; } = 60;

    /// <summary>Whether the window has the keyboard focus.</summary>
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

    /// <summary>Raised when the player has switched to the game or to another window.</summary>
    public event Action<bool>? OnFocusChanged;

    public bool IsMinimized { get; set; }

    /// <summary>
    /// Set when the player starts the program again while this window is open. The window then moves to the front and
    /// resets the value.
    /// </summary>
    public bool ShouldComeToFront { get; set; }

    /// <summary>A screenshot that the window saves after the next frame, enlarged by the factor.</summary>
    public (string File, int Factor)? PendingScreenshot { get; set; }

    public event Action? Resized;

    public void Resize(int width, int height, float density = 1)
    {
        // A minimised window reports a size of 0, which is ignored.
        if (width < 1 || height < 1 || (width, height, density) == (Width, Height, Density))
            return;
        (Width, Height, Density) = (width, height, density);
        Resized?.Invoke();
    }
}
