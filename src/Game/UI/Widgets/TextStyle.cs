/*
 * Defines the text styles of the interface and the fonts behind them. A style names a font type,
 * and RegisterFontOverrides registers for each language which font and size factor every type
 * gets. IsHeader drives both choices, so the weight and the Hindi reduction always apply to the
 * same types.
 */
using Korvu.Engine.Text;
using LocalisationOverrides;

namespace Korvu.Game.UI.Widgets;

/// <summary>
/// As a record, a style can be varied in place, as Tabs does with Caption at size 40.
/// </summary>
public sealed record TextStyle(LocalisationFontTypes FontType, float Size, FontStyles FontStyle, Color Color)
{
    public static readonly TextStyle LargeTitle = new(LocalisationFontTypes.Header1, 110,
        FontStyles.Stroked, Color.White);

    public static readonly TextStyle Title = new(LocalisationFontTypes.Header2, 60, FontStyles.Stroked, Color.White);

    public static readonly TextStyle Button = new(LocalisationFontTypes.Header3, 46, FontStyles.Stroked, Color.White);

    public static readonly TextStyle PaperTitle = new(LocalisationFontTypes.Header4, 46, FontStyles.Normal, Theme.Ink);

    /// <summary>
    /// Body, PopupText, Note and Link share one font type, so an override for it affects all four;
    /// each header style has its own.
    /// </summary>
    public static readonly TextStyle Body = new(LocalisationFontTypes.Body, 36, FontStyles.Normal, Theme.Ink);

    public static readonly TextStyle PopupText = new(LocalisationFontTypes.Body, 50, FontStyles.Normal, Theme.Ink);

    public static readonly TextStyle Note = new(LocalisationFontTypes.Body, 30, FontStyles.Normal, Theme.Muted);

    public static readonly TextStyle Caption = new(LocalisationFontTypes.Header5, 34, FontStyles.Stroked, Color.White);

    public static readonly TextStyle Number = new(LocalisationFontTypes.Header6, 64, FontStyles.Stroked, Color.White);

    public static readonly TextStyle Link = new(LocalisationFontTypes.Body, 36, FontStyles.Underlined,
        Color.Parse("#2567B5"));

    /// <summary>Leaves space for the marks above Hindi letters.</summary>
    const float HindiHeaderSizeFactor = 0.9f;

    /// <summary>
    /// Registers one resource per language, named after the enum value, such as Hindi_FontOverride.
    /// Renaming a LocLanguages value therefore changes the resource name.
    /// </summary>
    public static void RegisterFontOverrides()
    {
        var fontTypes = Enum.GetValues<LocalisationFontTypes>();
        foreach (var language in Enum.GetValues<LocLanguages>())
            Engine.Storage.Resources.Register($"{language}_FontOverride", () => new FontOverrideScriptable(
                $"{language}_FontOverride",
                [.. fontTypes.Select(type => new FontOverride(GetFont(type), GetSizeFactor(type, language)))]));
    }

    static Font GetFont(LocalisationFontTypes fontType) =>
        IsHeader(fontType) ? Engine.Text.Font.ExtraBold : Engine.Text.Font.SemiBold;

    /// <summary>
    /// The factor for a Hindi header is 0.9, which turns size 60 into 54; Hindi body text keeps its
    /// size.
    /// </summary>
    static float GetSizeFactor(LocalisationFontTypes fontType, LocLanguages language) =>
        language == LocLanguages.Hindi && IsHeader(fontType) ? HindiHeaderSizeFactor : 1;

    /// <summary>
    /// Excludes instead of listing, so a newly added font type counts as a header and becomes extra
    /// bold.
    /// </summary>
    static bool IsHeader(LocalisationFontTypes fontType) =>
        fontType is not (LocalisationFontTypes.Default or LocalisationFontTypes.Body);
}
