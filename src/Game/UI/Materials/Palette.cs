namespace Korvu.Game.UI.Materials;

/// <summary>The colours of wood, cloth and paper.</summary>
static class Palette
{
    // Wood
    public static readonly Color Lacquer = Of("#94344A"), Beam = Of("#7E2C46"), Plum = Of("#874055"),
        Pine = Of("#C98A52"), Oak = Of("#A9633F"),
        Honey = Of("#F0B066"), Teal = Of("#23868E"), Slate = Of("#4A5E8E"),
        Lilac = Of("#8A62A0"), Orange = Of("#FF9440");

    // Cloth
    public static readonly Color Blue = Of("#3E7FD8"), Rose = Of("#E2445C"), Red = Of("#D8343E"),
        Amber = Of("#F5902A"), Green = Of("#3FA860"),
        Turquoise = Of("#2A9A98"), Violet = Of("#7A4FB0"), Wine = Of("#7A2250");

    // Paper
    public static readonly Color Cream = Of("#FFF0D0"), Sunny = Of("#FFF0A0");

    static Color Of(string hex) => Color.Parse(hex);
}
