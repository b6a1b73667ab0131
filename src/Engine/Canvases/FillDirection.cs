namespace Korvu.Engine.Canvases;

/// <summary>The direction in which an image is filled, like a progress bar.</summary>
public enum FillDirection
{
    /// <summary>The image is always complete.</summary>
    None,
    LeftToRight,
    RightToLeft,
    BottomToTop,

    /// <summary>Clockwise from the top.</summary>
    Clockwise,
}
