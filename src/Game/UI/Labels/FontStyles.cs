namespace Korvu.Game.UI.Labels;

/// <summary>How a label inks the font that its language gives it.</summary>
public enum FontStyles
{
    Normal = 0,
    Stroked = 1,
    Underlined = 2,
}
