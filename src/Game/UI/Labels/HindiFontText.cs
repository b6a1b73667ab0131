using System.Text.RegularExpressions;
using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels;

/// <summary>Converts texts for the old font Kruti Dev 010, which shows Hindi letters instead of Latin ones.</summary>
public static partial class HindiFontText
{
    static readonly Lazy<Font?> LazyFont =
        new(() => Font.TryLoad("CD_Kruti_Dev_010 SDF", out var font) ? font : null);

    public static Font? Font => LazyFont.Value;

    public static string Convert(string text, string latinFontName)
    {
        var untaggedText = Tag().Replace(text, "");
        var converted = "";
        var position = 0;
        foreach (Match latinPart in LatinPart().Matches(untaggedText))
        {
            converted += LocManager.GetCorrectedHindiText(untaggedText[position..latinPart.Index])
                + $"<font={latinFontName}>{latinPart.Value}</font>";
            position = latinPart.Index + latinPart.Length;
        }
        return $"<b>{converted}{LocManager.GetCorrectedHindiText(untaggedText[position..])}</b>";
    }

    // LocManager.EscapeMarkup has put U+2060 behind each "<" that does not begin a tag.
    [GeneratedRegex(@"<(?!\u2060).*?>")]
    private static partial Regex Tag();

    // Matches a stretch without Hindi letters (U+0900 to U+097F) that begins and ends with a Latin letter, a digit or
    // one of + × % –.
    [GeneratedRegex(@"[A-Za-z0-9+×%–\u00C0-\u024F]([^\u0900-\u097F]*[A-Za-z0-9+×%–\u00C0-\u024F])?")]
    private static partial Regex LatinPart();
}
