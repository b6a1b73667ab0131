using System.Text.RegularExpressions;
using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels;

/// <summary>
/// Converts Hindi texts for an old font without Unicode. Labels use this font only if it is installed.
/// </summary>
public static partial class LegacyHindi
{
    static readonly Lazy<Font?> InstalledFont =
        new(() => Font.TryLoad("CD_Kruti_Dev_010 SDF", out var font) ? font : null);

    public static Font? Font => InstalledFont.Value;

    /// <summary>
    /// Removes the markup of a text and converts its Hindi parts. Latin letters and numbers appear in the Latin font.
    /// </summary>
    public static string Convert(string text, string latinFont)
    {
        var untaggedText = Tag().Replace(text, "");
        var converted = "";
        var position = 0;
        foreach (Match latin in LatinPart().Matches(untaggedText))
        {
            converted += LocManager.GetCorrectedHindiText(untaggedText[position..latin.Index])
                + $"<font={latinFont}>{latin.Value}</font>";
            position = latin.Index + latin.Length;
        }
        return $"<b>{converted}{LocManager.GetCorrectedHindiText(untaggedText[position..])}</b>";
    }

    // A "<" before U+2060 is no tag: LocManager.EscapeMarkup marks each "<" in a player's text in this way.
    [GeneratedRegex(@"<(?!\u2060).*?>")]
    private static partial Regex Tag();

    /// <summary>Matches a part without Hindi, from its first to its last Latin letter or digit.</summary>
    [GeneratedRegex(@"[A-Za-z0-9+×%–\u00C0-\u024F]([^\u0900-\u097F]*[A-Za-z0-9+×%–\u00C0-\u024F])?")]
    private static partial Regex LatinPart();
}
