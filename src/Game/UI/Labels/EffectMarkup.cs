using System.Text.RegularExpressions;
using Korvu.Game.UI.Labels.Effects;

namespace Korvu.Game.UI.Labels;

/// <summary>Reads the tags for text effects: <c>{code}</c> starts an effect and <c>{/code}</c> ends it.</summary>
static partial class EffectMarkup
{
    /// <summary>
    /// Returns the text without these tags. Bold and italic effects get rich text tags instead. Adds all effects
    /// with their ranges to <paramref name="foundEffects"/>.
    /// </summary>
    public static string Parse(string text, TextMeshEffectSet effects, List<TextEffect> foundEffects)
    {
        foreach (var effect in effects.Effects)
            while (ExtractEffect(ref text, effect, foundEffects) || ReplaceUnclosedTag(ref text, effect, foundEffects))
            {
            }
        var styledText = InsertStyleTags(text, foundEffects);
        ExcludeTagsFromIndices(text, foundEffects);
        return styledText;
    }

    static bool ExtractEffect(ref string text, TextMeshEffect effect, List<TextEffect> foundEffects)
    {
        if (effect.RangePattern.Match(text) is not { Success: true } match)
            return false;
        var (opening, content, closing) = (match.Groups[1], match.Groups[2], match.Groups[4]);
        text = string.Concat(text.AsSpan(0, opening.Index), content.Value, text.AsSpan(closing.Index + closing.Length));
        ShiftRanges(foundEffects, closing.Index, -closing.Length);
        ShiftRanges(foundEffects, opening.Index, -opening.Length);
        foundEffects.Add(new TextEffect(effect, opening.Index, opening.Index + content.Length));
        return true;
    }

    /// <summary>If an opening tag has no closing tag, some effects put a text in its place.</summary>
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

    static void ShiftRanges(List<TextEffect> effects, int position, int offset)
    {
        for (var i = 0; i < effects.Count; i++)
        {
            var (effect, start, end) = effects[i];
            effects[i] = new TextEffect(effect, start > position ? start + offset : start,
                end > position ? end + offset : end);
        }
    }

    /// <summary>Inserts the rich text tags for bold and italic effects.</summary>
    static string InsertStyleTags(string text, List<TextEffect> effects)
    {
        var ranges = effects.Where(static item => item.StartCharacterIndex < item.EndCharacterIndex);
        var tags = ranges.SelectMany(static item =>
        {
            var (bold, italic) = (item.Effect.Bold ? "b" : "", item.Effect.Italic ? "i" : "");
            return new[]
            {
                (Index: item.StartCharacterIndex, IsOpening: true, Tag: CreateTag("<", bold) + CreateTag("<", italic)),
                (Index: item.EndCharacterIndex, IsOpening: false, Tag: CreateTag("</", bold) + CreateTag("</", italic)),
            };
        });
        // From the last tag to the first, so that the indices of the remaining tags stay valid.
        foreach (var (index, _, tag) in tags.OrderByDescending(static tag => tag.Index)
            .ThenByDescending(static tag => tag.IsOpening))
            text = text.Insert(index, tag);
        return text;

        static string CreateTag(string start, string name) => name.Length == 0 ? "" : start + name + ">";
    }

    /// <summary>Changes the indices so that they count only the visible characters, without the tags.</summary>
    static void ExcludeTagsFromIndices(string text, List<TextEffect> effects)
    {
        if (!text.Contains('<'))
            return;
        for (var i = 0; i < effects.Count; i++)
            effects[i] = effects[i] with
            {
                StartCharacterIndex = IndexWithoutTags(effects[i].StartCharacterIndex),
                EndCharacterIndex = IndexWithoutTags(effects[i].EndCharacterIndex),
            };

        int IndexWithoutTags(int index) =>
            index - RichTextTag().Matches(text).Where(tag => tag.Index < index).Sum(static tag => tag.Length);
    }

    [GeneratedRegex("</?(b|i|color|font)(=[^>]*)?>", RegexOptions.IgnoreCase)]
    private static partial Regex RichTextTag();
}
