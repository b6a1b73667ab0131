namespace Korvu.Game.UI.Labels;

/// <summary>How a label colours and outlines the font of its language.</summary>
public enum FontStyles
{
    Normal = 0,
    Stroked = 1,
    Underlined = 2,
}
