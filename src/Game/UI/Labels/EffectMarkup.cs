/*
 * Turns text with effect tags into rich text and a list of effect ranges. Parse first takes out
 * the effect tags and records a range for each, then inserts bold and italic tags, and finally
 * converts the ranges to indices of visible characters. Ranges include their start and exclude
 * their end, and each change to the text must be followed by ShiftRanges to keep the earlier
 * ranges right.
 */
using System.Text.RegularExpressions;
using Korvu.Game.UI.Labels.Effects;

namespace Korvu.Game.UI.Labels;

/// <summary>
/// Reads the tags for text effects. The effect with the code x applies to the text between <c>{x}</c> and <c>{/x}</c>.
/// </summary>
static partial class EffectMarkup
{
    /// <summary>
    /// The list should be empty at the call, since entries already in it would be shifted and
    /// converted too.
    /// </summary>
    public static string Parse(string text, TextMeshEffectSet effectSet, List<TextEffect> foundEffects)
    {
        // Each successful step takes one tag or pair out of the text, until no match is left.
        // Complete pairs are tried first, so that an opening tag with a partner isn't treated as
        // unclosed.
        foreach (var effect in effectSet.Effects)
            while (ExtractEffect(ref text, effect, foundEffects) || ReplaceUnclosedTag(ref text, effect, foundEffects))
            {
            }
        var textWithAddedTags = InsertStyleTags(text, foundEffects);
        // The indices of the effects refer to the text without the added tags.
        ConvertToVisibleCharacterIndices(text, foundEffects);
        return textWithAddedTags;
    }

    /// <summary>
    /// From "a{x}bc{/x}d" this makes "abcd" with the range 1 to 3.
    /// </summary>
    static bool ExtractEffect(ref string text, TextMeshEffect effect, List<TextEffect> foundEffects)
    {
        if (effect.TaggedTextPattern.Match(text) is not { Success: true } match)
            return false;
        var (opening, content, closing) = (match.Groups[1], match.Groups[2], match.Groups[4]);
        text = string.Concat(text.AsSpan(0, opening.Index), content.Value, text.AsSpan(closing.Index + closing.Length));
        // The closing tag comes first, because removing the opening tag would shift the position
        // of the closing one. In "a{x}bc{/x}de", a range over "de" goes from 10-12 to 6-8 and then
        // to 3-5.
        ShiftRanges(foundEffects, closing.Index, -closing.Length);
        ShiftRanges(foundEffects, opening.Index, -opening.Length);
        foundEffects.Add(new TextEffect(effect, opening.Index, opening.Index + content.Length));
        return true;
    }

    /// <summary>
    /// Applies only to effects with a replacement text. That text takes the place of the tag and
    /// becomes the range of the effect.
    /// </summary>
    static bool ReplaceUnclosedTag(ref string text, TextMeshEffect effect, List<TextEffect> foundEffects)
    {
        if (effect.ReplacementString() is not { Length: > 0 } replacement
            || effect.OpeningTagPattern.Match(text) is not { Success: true } tag)
            return false;
        text = text.Remove(tag.Index, tag.Length).Insert(tag.Index, replacement);
        ShiftRanges(foundEffects, tag.Index, replacement.Length - tag.Length);
        foundEffects.Add(new TextEffect(effect, tag.Index, tag.Index + replacement.Length));
        return true;
    }

    static void ShiftRanges(List<TextEffect> foundEffects, int position, int offset)
    {
        for (var i = 0; i < foundEffects.Count; i++)
        {
            var (effect, start, end) = foundEffects[i];
            // A boundary exactly at the position stays, so a range that ends where a tag begins
            // keeps its end.
            foundEffects[i] = new TextEffect(effect, start > position ? start + offset : start,
                end > position ? end + offset : end);
        }
    }

    static string InsertStyleTags(string text, List<TextEffect> foundEffects)
    {
        // Empty ranges would only produce tags with nothing between them.
        var ranges = foundEffects.Where(static range => range.StartCharacterIndex < range.EndCharacterIndex);
        // Where one range ends and another starts at the same index, the opening tags are inserted
        // first and the closing ones then land in front of them, so the ranges don't overlap.
        var insertions = ranges.SelectMany(static range =>
        {
            var (boldTagName, italicTagName) = (range.Effect.Bold ? "b" : "", range.Effect.Italic ? "i" : "");
            return new[]
            {
                (Index: range.StartCharacterIndex, IsOpening: true,
                    Tag: CreateTag("<", boldTagName) + CreateTag("<", italicTagName)),
                (Index: range.EndCharacterIndex, IsOpening: false,
                    Tag: CreateTag("</", boldTagName) + CreateTag("</", italicTagName)),
            };
        });
        // The last tag is inserted first, so that the indices of the other tags stay valid.
        foreach (var (index, _, tag) in insertions.OrderByDescending(static insertion => insertion.Index)
            .ThenByDescending(static insertion => insertion.IsOpening))
            text = text.Insert(index, tag);
        return text;

        static string CreateTag(string start, string name) => name.Length == 0 ? "" : start + name + ">";
    }

    /// <summary>
    /// In "&lt;b&gt;ab&lt;/b&gt;c", the range 3 to 5 over "ab" becomes 0 to 2, and the index 9 of
    /// "c" becomes 2, as the tags before it take up 7 characters.
    /// </summary>
    static void ConvertToVisibleCharacterIndices(string text, List<TextEffect> foundEffects)
    {
        if (!text.Contains('<'))
            return;
        for (var i = 0; i < foundEffects.Count; i++)
            foundEffects[i] = foundEffects[i] with
            {
                StartCharacterIndex = IndexWithoutTags(foundEffects[i].StartCharacterIndex),
                EndCharacterIndex = IndexWithoutTags(foundEffects[i].EndCharacterIndex),
            };

        int IndexWithoutTags(int index) =>
            index - RichTextTag().Matches(text).Where(tag => tag.Index < index).Sum(static tag => tag.Length);
    }

    /// <summary>
    /// Only these four tags are left out of the count. Other text in angle brackets counts as
    /// visible characters.
    /// </summary>
    [GeneratedRegex("</?(b|i|color|font)(=[^>]*)?>", RegexOptions.IgnoreCase)]
    private static partial Regex RichTextTag();
}
