/*
 * Separates formatting tags from the characters to draw and records the style of each character.
 * Parse walks through the text and calls TryApplyTag at each '<' that has a '>' after it. Open
 * tags are kept as two stacks and two depths, so nested tags return to the outer style when they
 * close. The two lists are reused, so their content is valid until the next Parse.
 */
namespace Korvu.Engine.Text;

/// <summary>
/// Reads a text with the tags <c>&lt;b&gt; &lt;i&gt; &lt;color=#RRGGBBAA&gt; &lt;font=NAME&gt;</c>.
/// </summary>
sealed class MarkupParser
{
    readonly Stack<Font> fonts = [];
    readonly Stack<Color32> colors = [];
    int boldDepth, italicDepth;

    public List<char> Characters { get; } = [];

    /// <summary>
    /// The style at an index belongs to the character at the same index, so both lists must grow
    /// together.
    /// </summary>
    public List<CharacterStyle> Styles { get; } = [];

    public void Parse(string text, Font font, bool isRichText)
    {
        Characters.Clear();
        Styles.Clear();
        fonts.Clear();
        colors.Clear();
        (boldDepth, italicDepth) = (0, 0);
        var style = new CharacterStyle(font);
        for (var i = 0; i < text.Length; i++)
        {
            // IndexOf returns -1 without a '>', and a '<' that starts no valid tag is kept as a
            // character.
            if (isRichText && text[i] == '<' && text.IndexOf('>', i) is var tagEnd and > 0
                && TryApplyTag(text.AsSpan(i + 1, tagEnd - i - 1)))
            {
                // The innermost open tag wins. Once the last one is closed, the font passed to
                // Parse and a null colour apply again.
                style = new CharacterStyle(fonts.TryPeek(out var innerFont) ? innerFont : font,
                    colors.TryPeek(out var color) ? color : null, boldDepth > 0, italicDepth > 0);
                i = tagEnd;
                continue;
            }
            if (text[i] == '\r')
                continue;
            Characters.Add(text[i]);
            Styles.Add(style);
        }
    }

    bool TryApplyTag(ReadOnlySpan<char> tag)
    {
        var isClosing = tag.StartsWith('/');
        if (isClosing)
            tag = tag[1..];
        var equalsIndex = tag.IndexOf('=');
        // Quotes around the value are optional: color="#FF0000FF" and color=#FF0000FF are equal.
        var value = equalsIndex < 0 ? default : tag[(equalsIndex + 1)..].Trim('"');
        var name = equalsIndex < 0 ? tag : tag[..equalsIndex];

        // Depths instead of flags let tags nest: after <b><b></b>, the depth is 1 and the text is
        // still bold.
        if (IsTag(name, "b"))
            boldDepth = Math.Max(0, boldDepth + (isClosing ? -1 : 1));
        else if (IsTag(name, "i"))
            italicDepth = Math.Max(0, italicDepth + (isClosing ? -1 : 1));
        else if (IsTag(name, "color"))
            return isClosing ? colors.TryPop(out _) : TryPushColor(value);
        else if (IsTag(name, "font"))
            return isClosing ? fonts.TryPop(out _) : TryPushFont(value);
        else
            return false;
        return true;

        static bool IsTag(ReadOnlySpan<char> name, string tagName) =>
            name.Equals(tagName, StringComparison.OrdinalIgnoreCase);
    }

    bool TryPushColor(ReadOnlySpan<char> hexCode)
    {
        if (!Color.TryParse(hexCode, out var color))
            return false;
        colors.Push(color);
        return true;
    }

    bool TryPushFont(ReadOnlySpan<char> name)
    {
        // A font that cannot be loaded leaves its tag visible in the text.
        if (!Font.TryLoad(name.ToString(), out var font))
            return false;
        fonts.Push(font);
        return true;
    }
}
