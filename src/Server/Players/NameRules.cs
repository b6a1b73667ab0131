using System.Globalization;
using System.Text;

namespace Korvu.Server.Players;

/// <summary>Rules for the names of players and their Korvu.</summary>
public static class NameRules
{
    const string MarkupCharacters = "<>{}[]";

    // These invisible characters need a list, because Unicode puts them into the same categories as visible ones.
    const string InvisibleCharacters = "\u034F\u115F\u1160\u17B4\u17B5\u2800\u3164";

    public static string? Normalize(string text, int maxLength)
    {
        // Normalization joins at most four characters into one.
        var isFarTooLong = text.Length > 4 * maxLength;
        if (isFarTooLong || !IsWellFormed(text))
            return null;
        var name = text.Normalize(NormalizationForm.FormKC).Trim();
        return name.Length > 0 && name.Length <= maxLength && name.EnumerateRunes().All(IsAllowed) ? name : null;
    }

    static bool IsWellFormed(string text) => !text.EnumerateRunes().Contains(Rune.ReplacementChar);

    static bool IsAllowed(Rune character)
    {
        var isInvisibleModifier = character.Value is (>= 0xFE00 and <= 0xFE0F) or (>= 0xE0000 and <= 0xE0FFF);
        return character.Value == ' ' || (!isInvisibleModifier
            && !(character.IsBmp && (MarkupCharacters + InvisibleCharacters).Contains((char)character.Value))
            && Rune.GetUnicodeCategory(character) is not (UnicodeCategory.Control or UnicodeCategory.Format
                or UnicodeCategory.SpaceSeparator
                or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator or UnicodeCategory.PrivateUse
                or UnicodeCategory.OtherNotAssigned));
    }
}
