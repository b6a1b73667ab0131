/*
 * Offers ready-made colour sets, parsed once when the type is first used, and derives a brighter
 * set from any of them. Tones are immutable, so widgets can share them.
 */
namespace Korvu.Game.UI.Widgets;

/// <summary>Three shades of one colour for a button, a bar or another widget.</summary>
public sealed record Tone(Color Light, Color Middle, Color Dark)
{
    public static readonly Tone Gold = FromHex("#FFE06A", "#FFA82A", "#CC661A");
    public static readonly Tone Green = FromHex("#9BEA8C", "#45BA62", "#23804A");
    public static readonly Tone Blue = FromHex("#8AD0FF", "#3A94EE", "#2262B0");
    public static readonly Tone Red = FromHex("#FF9A84", "#E5434A", "#A0263C");
    public static readonly Tone Plum = FromHex("#A988C4", "#70508E", "#46305E");
    public static readonly Tone Orange = FromHex("#FFB45A", "#FF8420", "#B84A14");
    public static readonly Tone Stone = FromHex("#D8CCD2", "#A898A4", "#6E6070");

    /// <summary>
    /// Builds a new Tone at each call. Light moves 45% towards white and Middle halfway to Light,
    /// while Dark stays, so the shaded parts keep their contrast.
    /// </summary>
    public Tone Highlighted => new(Color.Lerp(Light, Color.White, 0.45f), Color.Lerp(Middle, Light, 0.5f), Dark);

    static Tone FromHex(string light, string middle, string dark) =>
        new(Color.Parse(light), Color.Parse(middle), Color.Parse(dark));
}
