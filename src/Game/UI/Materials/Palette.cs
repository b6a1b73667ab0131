/*
 * Names the colours that artworks share, grouped by material. All are parsed when the type is
 * initialised, so an exception from a single Parse call would make the whole type unusable,
 * whichever colour was asked for.
 */
namespace Korvu.Game.UI.Materials;

static class Palette
{
    // Wood
    public static readonly Color Lacquer = Parse("#94344A"), DarkLacquer = Parse("#7E2C46"), Plum = Parse("#874055"),
        Pine = Parse("#C98A52"), Oak = Parse("#A9633F"),
        Honey = Parse("#F0B066"), Teal = Parse("#23868E"), Slate = Parse("#4A5E8E"),
        Lilac = Parse("#8A62A0"), Orange = Parse("#FF9440");

    // Cloth
    public static readonly Color Blue = Parse("#3E7FD8"), Rose = Parse("#E2445C"), Red = Parse("#D8343E"),
        Amber = Parse("#F5902A"), Green = Parse("#3FA860"),
        Turquoise = Parse("#2A9A98"), Violet = Parse("#7A4FB0"), Wine = Parse("#7A2250");

    // Paper
    public static readonly Color Cream = Parse("#FFF0D0"), PaleYellow = Parse("#FFF0A0");

    static Color Parse(string hex) => Color.Parse(hex);
}
