namespace Korvu.Game.UI.Widgets;

/// <summary>The colours and dimensions of the user interface, for a screen of 1920 x 1080.</summary>
public static class Theme
{
    public static readonly Color Ink = Color.Ink;
    public static readonly Color Muted = Color.Parse("#7A5F66");
    public static readonly Color Warning = Color.Parse("#D93A46");

    public const float BorderWidth = 6;

    public const float ButtonRadius = 38;

    public const float ButtonHeight = 104;

    public const float ButtonDepth = 13;

    public const float Gap = 24, Margin = 48;

    /// <summary>Smaller texts would be hard to read on a screen of 1280 x 720.</summary>
    public const float SmallestTextSize = 27;
}
