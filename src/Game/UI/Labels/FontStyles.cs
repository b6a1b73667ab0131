/*
 * Selects which of a font override's materials a text mesh label uses.
 */
namespace Korvu.Game.UI.Labels;

public enum FontStyles
{
    Normal = 0,
    Stroked = 1,
    Underlined = 2,
}
