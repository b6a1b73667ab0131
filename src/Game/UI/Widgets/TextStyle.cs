using Korvu.Engine.Text;
using LocalisationOverrides;

namespace Korvu.Game.UI.Widgets;

/// <summary>How one kind of text looks, for example titles.</summary>
public sealed record TextStyle(LocalisationFontTypes Font, float Size, FontStyles FontStyle, Color Color)
{
    /// <summary>For the one large word on a screen.</summary>
    public static readonly TextStyle Headline = new(LocalisationFontTypes.Header1, 110,
        FontStyles.Stroked, Color.White);

    public static readonly TextStyle Title = new(LocalisationFontTypes.Header2, 60, FontStyles.Stroked, Color.White);

    public static readonly TextStyle Button = new(LocalisationFontTypes.Header3, 46, FontStyles.Stroked, Color.White);

    /// <summary>For the heading of a section.</summary>
    public static readonly TextStyle Heading = new(LocalisationFontTypes.Header4, 46, FontStyles.Normal, Theme.Ink);

    public static readonly TextStyle Body = new(LocalisationFontTypes.Body, 36, FontStyles.Normal, Theme.Ink);

    public static readonly TextStyle PopupText = new(LocalisationFontTypes.Body, 50, FontStyles.Normal, Theme.Ink);

    public static readonly TextStyle Note = new(LocalisationFontTypes.Body, 30, FontStyles.Normal, Theme.Muted);

    /// <summary>For small white text on any background.</summary>
    public static readonly TextStyle Caption = new(LocalisationFontTypes.Header5, 34, FontStyles.Stroked, Color.White);

    public static readonly TextStyle Number = new(LocalisationFontTypes.Header6, 64, FontStyles.Stroked, Color.White);

    public static readonly TextStyle Link = new(LocalisationFontTypes.Body, 36, FontStyles.Underlined,
        Color.Parse("#2567B5"));

    /// <summary>
    /// Hindi letters have marks above them. In the header fonts they are slightly smaller, to fit into buttons.
    /// </summary>
    const float HindiHeaderScale = 0.9f;

    /// <summary>Registers the same fonts for all languages. Only Hindi text in the header fonts is smaller.</summary>
    public static void RegisterFonts()
    {
        var fontTypes = Enum.GetValues<LocalisationFontTypes>();
        foreach (var language in Enum.GetValues<LocLanguages>())
            Engine.Storage.Resources.Register($"{language}_FontOverride", () => new FontOverrideScriptable(
                $"{language}_FontOverride",
                [.. fontTypes.Select(type => new FontOverride(GetFont(type), GetRelativeSize(type, language)))]));
    }

    static Font GetFont(LocalisationFontTypes fontType) =>
        IsHeader(fontType) ? Engine.Text.Font.ExtraBold : Engine.Text.Font.SemiBold;

    static float GetRelativeSize(LocalisationFontTypes fontType, LocLanguages language) =>
        language == LocLanguages.Hindi && IsHeader(fontType) ? HindiHeaderScale : 1;

    static bool IsHeader(LocalisationFontTypes fontType) =>
        fontType is not (LocalisationFontTypes.Default or LocalisationFontTypes.Body);
}
