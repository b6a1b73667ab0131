namespace Korvu.Engine.Rendering;

/// <summary>The area of the window that the game draws on, in pixels.</summary>
public sealed class Screen
{
    public int Width { get; private set; } = 1280;

    public int Height { get; private set; } = 720;

    public float DpiScale { get; private set; } = 1;

    public Vector2 Size => new(Width, Height);

    public float Aspect => (float)Width / Height;

    /// <summary>
    /// The left edge, lower edge, width and height of the area that no camera notch covers. Desktop windows have no
    /// notch, so the area is the whole window.
    /// </summary>
    public Vector4 SafeArea => new(0, 0, Width, Height);

    /// <summary>The maximum number of frames per second, or 0 for no limit.</summary>
    public int TargetFrameRate { get; set; } = 60;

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

    public event Action<bool>? OnFocusChanged;

    public bool IsMinimized { get; set; }

    /// <summary>The window resets this value after it has come to the front.</summary>
    public bool ShouldComeToFront { get; set; }

    /// <summary>The window saves the screenshot after the next frame, enlarged by SizeFactor.</summary>
    public (string Path, int SizeFactor)? PendingScreenshot { get; set; }

    public event Action? Resized;

    public void Resize(int width, int height, float dpiScale = 1)
    {
        // A minimised window reports a size of 0, which is ignored.
        if (width < 1 || height < 1 || (width, height, dpiScale) == (Width, Height, DpiScale))
            return;
        (Width, Height, DpiScale) = (width, height, dpiScale);
        Resized?.Invoke();
    }
}
