namespace Korvu.Game.UI.Labels;

/// <summary>Selects one of the materials in <see cref="FontOverride"/>.</summary>
public enum FontStyles
{
    Normal = 0,
    Stroked = 1,
    Underlined = 2,
}
