using System.Text.RegularExpressions;
using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels;

/// <summary>
/// Converts Hindi to a font from before Unicode, where one is installed. Without that font, labels show the text
/// unchanged.
/// </summary>
public static partial class LegacyHindi
{
    static readonly Lazy<Font?> Installed = new(() => Font.TryLoad("CD_Kruti_Dev_010 SDF", out var font) ? font : null);

    public static Font? Font => Installed.Value;

    /// <summary>Converts a text. Names and numbers in Latin letters keep a font that contains them.</summary>
    public static string Convert(string text, string latinFont)
    {
        var plain = Tag().Replace(text, "");
        var converted = "";
        var position = 0;
        foreach (Match latin in Latin().Matches(plain))
        {
            converted += LocManager.GetCorrectedHindiText(plain[position..latin.Index])
                + $"<font={latinFont}>{latin.Value}</font>";
            position = latin.Index + latin.Length;
        }
        return $"<b>{converted}{LocManager.GetCorrectedHindiText(plain[position..])}</b>";
    }

    // Matches tags, but not the text of a player. LocManager.Literal puts U+2060 behind each
    // "<" that a player has typed.
    [GeneratedRegex(@"<(?!\u2060).*?>")]
    private static partial Regex Tag();

    /// <summary>
    /// Matches everything from the first to the last Latin letter, digit or number sign between two Hindi words.
    /// </summary>
    [GeneratedRegex(@"[A-Za-z0-9+×%–\u00C0-\u024F]([^\u0900-\u097F]*[A-Za-z0-9+×%–\u00C0-\u024F])?")]
    private static partial Regex Latin();
}
