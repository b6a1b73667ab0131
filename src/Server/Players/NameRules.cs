using System.Globalization;
using System.Text;

namespace Korvu.Server.Players;

/// <summary>Rules for the names of players and their Korvu.</summary>
public static class NameRules
{
    // The game would read these characters as markup.
    const string MarkupCharacters = "<>{}[]";

    // Invisible characters that Unicode classifies as letters, marks or symbols.
    const string InvisibleCharacters = "\u034F\u115F\u1160\u17B4\u17B5\u2800\u3164";

    /// <summary>Returns the name as it is stored, or null if it is not allowed.</summary>
    public static string? Normalize(string text, int maxLength)
    {
        if (text.Length > 4 * maxLength || !IsWellFormed(text))
            return null;
        var name = text.Normalize(NormalizationForm.FormKC).Trim();
        return name.Length > 0 && name.Length <= maxLength && name.EnumerateRunes().All(IsAllowed) ? name : null;
    }

    static bool IsWellFormed(string text) => !text.EnumerateRunes().Contains(Rune.ReplacementChar);

    static bool IsAllowed(Rune character) =>
        character.Value == ' ' || (character.Value is not (>= 0xFE00 and <= 0xFE0F) and not (>= 0xE0000 and <= 0xE0FFF)
            && !(character.IsBmp && (MarkupCharacters + InvisibleCharacters).Contains((char)character.Value))
            && Rune.GetUnicodeCategory(character) is not (UnicodeCategory.Control or UnicodeCategory.Format
                or UnicodeCategory.SpaceSeparator
                or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator or UnicodeCategory.PrivateUse
                or UnicodeCategory.OtherNotAssigned));
}
