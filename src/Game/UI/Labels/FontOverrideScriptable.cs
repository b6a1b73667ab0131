using Korvu.Engine.Storage;
using LocalisationOverrides;

namespace Korvu.Game.UI.Labels;

/// <summary>The fonts of one language, in the order of <see cref="LocalisationFontTypes"/>.</summary>
public sealed record FontOverrideScriptable(string Name, IReadOnlyList<FontOverride> Fonts)
{
    static FontOverrideScriptable?[]? all;

    /// <summary>One entry per language. Null for a language without its own fonts.</summary>
    public static IReadOnlyList<FontOverrideScriptable?> AllFontOverrides => all ??= Load();

    public static FontOverrideScriptable? Of(LocLanguages language) => AllFontOverrides[(int)language];

    /// <summary>Finds the font for a style. If it is missing, the first available font is used.</summary>
    public FontOverride? Find(LocalisationFontTypes style, string labelKind)
    {
        if (IsUsable((int)style))
            return Fonts[(int)style];
        var usableIndex = Enumerable.Range(0, Fonts.Count).FirstOrDefault(IsUsable, -1);
        if (usableIndex < 0)
        {
            QVLog.Error($"{Name} does not have any Fonts assigned that are usable by {labelKind} components. "
                + "Please assign some font sheets.");
            return null;
        }
        QVLog.Warning($"Assigned Font Style {style} has not been assigned in the desired Font Sheet [{Name}]. "
            + $"Falling back to the {(usableIndex == 0 ? "default" : (LocalisationFontTypes)usableIndex)} font style");
        return Fonts[usableIndex];
    }

    bool IsUsable(int index) => Fonts.ElementAtOrDefault(index) is { Font: not null };

    static FontOverrideScriptable?[] Load()
    {
        var languages = Enum.GetValues<LocLanguages>();
        var fonts = languages
            .Select(static language => Resources.Load<FontOverrideScriptable>(language + "_FontOverride")).ToArray();
        var missing = languages.Where(language => fonts[(int)language] is null).ToArray();
        if (missing.Length > 0)
            LocalisationOverrides.Debug.LogWarning(
                "No FontOverride found for " + string.Concat(missing.Select(language => ", " + language)));
        return fonts;
    }
}
