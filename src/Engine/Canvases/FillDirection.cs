namespace Korvu.Engine.Canvases;

/// <summary>The direction in which an image fills up, for example a progress bar.</summary>
public enum FillDirection
{
    /// <summary>The image is always complete.</summary>
    None,

    LeftToRight,
    RightToLeft,
    BottomToTop,

    Clockwise,
}
