/*
 * Loads the font sheets of the languages together at first access and keeps them in a static
 * array. Labels fetch the sheet of a language with Of and ask it for a style with Find. Where
 * either gives null, labels return to their original font.
 */
using Korvu.Engine.Storage;
using LocalisationOverrides;

namespace Korvu.Game.UI.Labels;

/// <summary>The fonts of one language, in the order of <see cref="LocalisationFontTypes"/>.</summary>
public sealed record FontOverrideScriptable(string Name, IReadOnlyList<FontOverride> Fonts)
{
    static FontOverrideScriptable?[]? allOverrides;

    /// <summary>Contains null for languages without their own fonts.</summary>
    public static IReadOnlyList<FontOverrideScriptable?> AllFontOverrides => allOverrides ??= Load();

    public static FontOverrideScriptable? Of(LocLanguages language) => AllFontOverrides[(int)language];

    /// <summary>
    /// A result other than null has a font, which callers rely on. If the style has none, the first
    /// usable font of the sheet stands in.
    /// </summary>
    public FontOverride? Find(LocalisationFontTypes style, string labelTypeName)
    {
        if (IsUsable((int)style))
            return Fonts[(int)style];
        // The default is -1 because 0 is a valid index.
        var usableIndex = Enumerable.Range(0, Fonts.Count).FirstOrDefault(IsUsable, -1);
        if (usableIndex < 0)
        {
            QVLog.Error($"{Name} does not have any Fonts assigned that are usable by {labelTypeName} components. "
                + "Please assign some font sheets.");
            return null;
        }
        QVLog.Warning($"Assigned Font Style {style} has not been assigned in the desired Font Sheet [{Name}]. "
            + $"Falling back to the {(usableIndex == 0 ? "default" : (LocalisationFontTypes)usableIndex)} font style");
        return Fonts[usableIndex];
    }

    /// <summary>
    /// An index outside the list gives null and so counts as unusable, like an entry without a
    /// font.
    /// </summary>
    bool IsUsable(int index) => Fonts.ElementAtOrDefault(index) is { Font: not null };

    static FontOverrideScriptable?[] Load()
    {
        var languages = Enum.GetValues<LocLanguages>();
        // Of uses the language's number as an index, so the enum values must run from 0 without
        // gaps.
        var overrides = languages
            .Select(static language => Resources.Load<FontOverrideScriptable>(language + "_FontOverride")).ToArray();
        var missingLanguages = languages.Where(language => overrides[(int)language] is null).ToArray();
        if (missingLanguages.Length > 0)
            LocalisationOverrides.Debug.LogWarning(
                "No FontOverride found for " + string.Concat(missingLanguages.Select(language => ", " + language)));
        return overrides;
    }
}
