using System.Globalization;
using System.Text;

namespace Korvu.Server.Players;

/// <summary>The names that players give to themselves and to their creatures. Two that look the same are the same.</summary>
public static class Names
{
    // The game reads these as markup wherever it shows a name.
    const string Markup = "<>{}[]";

    // They are letters, marks and signs by their category, but show nothing.
    const string Blanks = "\u034F\u115F\u1160\u17B4\u17B5\u2800\u3164";

    /// <summary>The name as it is kept, or nothing when it cannot be one.</summary>
    public static string? Read(string text, int longest)
    {
        if (text.Length > 4 * longest || !IsWellFormed(text))
            return null;
        var name = text.Normalize(NormalizationForm.FormKC).Trim();
        return name.Length > 0 && name.Length <= longest && name.EnumerateRunes().All(IsVisible) ? name : null;
    }

    static bool IsWellFormed(string text) => !text.EnumerateRunes().Contains(Rune.ReplacementChar);

    static bool IsVisible(Rune sign) => sign.Value == ' ' || (sign.Value is not (>= 0xFE00 and <= 0xFE0F) and not (>= 0xE0000 and <= 0xE0FFF)
        && !(sign.IsBmp && (Markup + Blanks).Contains((char)sign.Value))
        && Rune.GetUnicodeCategory(sign) is not (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.SpaceSeparator
            or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned));
}
