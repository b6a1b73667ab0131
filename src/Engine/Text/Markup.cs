/*
 * Splits a text into its visible characters and a style for each of them. Read scans the text once
 * and hands each possible tag to TryApplyTag, which updates the stacks and depths of the open
 * tags. The style for the following characters is then built from these. Each call of Read
 * overwrites the lists of the previous one.
 */
namespace Korvu.Engine.Text;

/// <summary>
/// Separates the tags <c>&lt;b&gt; &lt;i&gt; &lt;color=#RRGGBBAA&gt; &lt;font=NAME&gt;</c> from the characters of a
/// text. Unknown tags count as normal characters.
/// </summary>
sealed class Markup
{
    readonly Stack<Font> fonts = [];
    readonly Stack<Color32> colors = [];
    int boldDepth, italicDepth;

    public List<char> Characters { get; } = [];

    /// <summary>
    /// Has the same length and order as Characters.
    /// </summary>
    public List<CharacterStyle> Styles { get; } = [];

    public void Read(string text, Font font, bool hasTags)
    {
        Characters.Clear();
        Styles.Clear();
        fonts.Clear();
        colors.Clear();
        (boldDepth, italicDepth) = (0, 0);
        var style = new CharacterStyle(font);
        for (var i = 0; i < text.Length; i++)
        {
            // If the tag is not accepted, only the '<' is added as a character, and the scan goes
            // on right behind it.
            if (hasTags && text[i] == '<' && text.IndexOf('>', i) is var end and > 0
                && TryApplyTag(text.AsSpan(i + 1, end - i - 1)))
            {
                style = new CharacterStyle(fonts.TryPeek(out var innerFont) ? innerFont : font,
                    colors.TryPeek(out var color) ? color : null, boldDepth > 0, italicDepth > 0);
                // The loop then continues after the '>': "a<b>c" gives the characters a and c, the
                // latter in bold.
                i = end;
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
        var equals = tag.IndexOf('=');
        var value = equals < 0 ? default : tag[(equals + 1)..].Trim('"');
        var name = equals < 0 ? tag : tag[..equals];

        // A closing tag too many has no effect on the depth but is still removed from the text.
        // With color and font, it fails and stays visible.
        if (Is(name, "b"))
            boldDepth = Math.Max(0, boldDepth + (isClosing ? -1 : 1));
        else if (Is(name, "i"))
            italicDepth = Math.Max(0, italicDepth + (isClosing ? -1 : 1));
        else if (Is(name, "color"))
            return isClosing ? colors.TryPop(out _) : PushColor(value);
        else if (Is(name, "font"))
            return isClosing ? fonts.TryPop(out _) : PushFont(value);
        else
            return false;
        return true;

        static bool Is(ReadOnlySpan<char> name, string tag) => name.Equals(tag, StringComparison.OrdinalIgnoreCase);
    }

    bool PushColor(ReadOnlySpan<char> color)
    {
        // An unreadable colour leaves the stack alone, and its tag appears as text.
        if (!Color.TryParse(color, out var parsed))
            return false;
        colors.Push(parsed);
        return true;
    }

    bool PushFont(ReadOnlySpan<char> name)
    {
        if (!Font.TryLoad(name.ToString(), out var font))
            return false;
        fonts.Push(font);
        return true;
    }
}
