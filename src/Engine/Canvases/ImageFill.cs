namespace Korvu.Engine.Canvases;

/// <summary>The way in which an image is filled.</summary>
public enum ImageFill
{
    /// <summary>It always shows whole.</summary>
    None,
    LeftToRight,
    RightToLeft,
    BottomToTop,

    /// <summary>Clockwise from the top.</summary>
    Clock,
}
