using System.Text.RegularExpressions;
using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels;

/// <summary>
/// Hindi in a font from before Unicode, where one is installed. Without it the labels show the text as it is, which any newer font can.
/// </summary>
public static partial class LegacyHindi
{
    static readonly Lazy<Font?> Installed = new(() => Font.TryLoad("CD_Kruti_Dev_010 SDF", out var font) ? font : null);

    public static Font? Font => Installed.Value;

    /// <summary>Rewrites a text for the font. Names and numbers in Latin letters keep a font that has these.</summary>
    public static string Convert(string text, string latinFont)
    {
        var plain = Tag().Replace(text, "");
        var converted = "";
        var at = 0;
        foreach (Match latin in Latin().Matches(plain))
        {
            converted += LocManager.GetCorrectedHindiText(plain[at..latin.Index]) + $"<font={latinFont}>{latin.Value}</font>";
            at = latin.Index + latin.Length;
        }
        return $"<b>{converted}{LocManager.GetCorrectedHindiText(plain[at..])}</b>";
    }

    // What a player wrote is no tag.
    [GeneratedRegex(@"<(?!\u2060).*?>")]
    private static partial Regex Tag();

    /// <summary>From the first to the last Latin letter, digit or sign of a number between two Hindi words.</summary>
    [GeneratedRegex(@"[A-Za-z0-9+×%–\u00C0-\u024F]([^\u0900-\u097F]*[A-Za-z0-9+×%–\u00C0-\u024F])?")]
    private static partial Regex Latin();
}
