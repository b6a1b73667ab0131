using Korvu.Engine.Text;
using LocalisationOverrides;

namespace Korvu.Game.UI.Widgets;

/// <summary>How a kind of text looks. The font follows from the language.</summary>
public sealed record TypeStyle(LocalisationFontTypes Font, float Size, FontStyles Ink, Color Color)
{
    /// <summary>The one word of a screen.</summary>
    public static readonly TypeStyle Headline = new(LocalisationFontTypes.Header1, 110, FontStyles.Stroked, Color.White);

    public static readonly TypeStyle Title = new(LocalisationFontTypes.Header2, 60, FontStyles.Stroked, Color.White);

    public static readonly TypeStyle Button = new(LocalisationFontTypes.Header3, 46, FontStyles.Stroked, Color.White);

    /// <summary>Above a part of a page.</summary>
    public static readonly TypeStyle Heading = new(LocalisationFontTypes.Header4, 46, FontStyles.Normal, Look.Ink);

    public static readonly TypeStyle Body = new(LocalisationFontTypes.Body, 36, FontStyles.Normal, Look.Ink);

    /// <summary>What a popup has to say.</summary>
    public static readonly TypeStyle Story = new(LocalisationFontTypes.Body, 50, FontStyles.Normal, Look.Ink);

    public static readonly TypeStyle Note = new(LocalisationFontTypes.Body, 30, FontStyles.Normal, Look.Muted);

    /// <summary>Small white letters on anything.</summary>
    public static readonly TypeStyle Caption = new(LocalisationFontTypes.Header5, 34, FontStyles.Stroked, Color.White);

    public static readonly TypeStyle Number = new(LocalisationFontTypes.Header6, 64, FontStyles.Stroked, Color.White);

    public static readonly TypeStyle Link = new(LocalisationFontTypes.Body, 36, FontStyles.Underlined, Color.Parse("#2567B5"));

    /// <summary>The marks of Devanagari rise above its letters, where a button or a ribbon has little room.</summary>
    const float HindiHeaderSize = 0.9f;

    /// <summary>Gives each language its fonts. One typeface holds the letters of all five.</summary>
    public static void RegisterFonts()
    {
        var styles = Enum.GetValues<LocalisationFontTypes>();
        foreach (var language in Enum.GetValues<LocLanguages>())
            Engine.Storage.Resources.Register($"{language}_FontOverride", () => new FontOverrideScriptable(
                $"{language}_FontOverride", [.. styles.Select(style => new FontOverride(FontFor(style), SizeFor(style, language)))]));
    }

    static Font FontFor(LocalisationFontTypes style) => IsHeader(style) ? Engine.Text.Font.ExtraBold : Engine.Text.Font.SemiBold;

    static float SizeFor(LocalisationFontTypes style, LocLanguages language) =>
        language == LocLanguages.Hindi && IsHeader(style) ? HindiHeaderSize : 1;

    static bool IsHeader(LocalisationFontTypes style) => style is not (LocalisationFontTypes.Default or LocalisationFontTypes.Body);
}
