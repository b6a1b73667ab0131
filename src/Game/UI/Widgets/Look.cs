namespace Korvu.Game.UI.Widgets;

/// <summary>The colours and measures of the whole interface, for a screen of 1920 x 1080.</summary>
public static class Look
{
    public static readonly Color Ink = Color.Ink;
    public static readonly Color Muted = Color.Parse("#7A5F66");
    public static readonly Color Warning = Color.Parse("#D93A46");

    /// <summary>The dark line around everything.</summary>
    public const float Outline = 6;

    /// <summary>How round the ends of a key are.</summary>
    public const float KeyRadius = 38;

    /// <summary>The height of a usual button or field. Their ends are round up to this height.</summary>
    public const float RowHeight = 104;

    /// <summary>How far a button stands out, and so how far it sinks.</summary>
    public const float Lip = 13;

    /// <summary>The room between neighbours, and from a frame's edge to what it holds.</summary>
    public const float Gap = 24, Margin = 48;

    /// <summary>18 pixels on the smallest screen, below which nobody should have to read.</summary>
    public const float SmallestType = 27;
}
