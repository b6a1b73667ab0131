/*
 * Checks how a TextMesh turns its text and settings into characters, lines and mesh vertices. The
 * tests change properties of one shared text mesh and then read its Layout, which must reflect the
 * changes without an explicit rebuild. The test framework creates a new instance for each case, so
 * every case starts with a fresh world and text mesh. Characters are indexed in the order of the
 * text, even where they are shown from right to left, and CheckLines holds the common checks for
 * wrapping and truncation.
 */
using System.Numerics;
using Korvu.Engine.Rendering;
using Korvu.Engine.Scenes;
using Korvu.Engine.Text;

namespace Korvu.Engine.Tests;

public sealed class TextLayoutTests : IDisposable
{
    /// <summary>
    /// Field initialisers run in this order, so the world exists before the scene object, whose
    /// constructor is given no world.
    /// </summary>
    readonly World world = new();
    readonly TextMesh textMesh = new SceneObject("text").Add<TextMesh>();

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_rich_text_hides_known_tags_and_shows_unknown_ones()
    {
        // The upper-case opening tag is closed by a lower-case one, so tag names must match
        // regardless of case. "x" is no known tag and stays in the text as three ordinary
        // characters.
        textMesh.Text = "a<b>b</b> <COLOR=#FF000080>c</color><x>";
        Assert.Equal("ab c<x>",
            string.Concat(textMesh.Layout.Characters.ToArray().Select(character => character.Character)));
    }

    [Fact]
    public void A_space_has_no_glyph()
    {
        textMesh.Text = "a b";
        Assert.False(textMesh.Layout.Characters[1].HasGlyph);
    }

    [Fact]
    public void A_color_tag_colors_the_vertices_of_its_characters()
    {
        textMesh.Text = "a<b>b</b> <COLOR=#FF000080>c</color><x>";
        // Hidden tags take no index: a, b and the space are 0 to 2, so c is 3. The alpha of
        // hexadecimal 80 in the tag is 128.
        var redCharacter = textMesh.Layout.Characters[3];
        var mesh = textMesh.Layout.Meshes[redCharacter.MeshIndex];
        Assert.Equal(new Color32(255, 0, 0, 128), mesh.Colors[redCharacter.FirstVertexIndex]);
    }

    [Fact]
    public void The_third_vertex_of_a_character_is_its_top_right_corner()
    {
        textMesh.Text = "ab";
        var character = textMesh.Layout.Characters[1];
        var mesh = textMesh.Layout.Meshes[character.MeshIndex];
        // A character's vertices begin at FirstVertexIndex with the bottom left corner, so an
        // offset of 2 reaches the opposite corner. Code that animates single letters depends on
        // this order.
        Assert.Equal(character.TopRight, mesh.Positions[character.FirstVertexIndex + 2]);
    }

    [Fact]
    public void A_plain_text_shows_all_tags()
    {
        textMesh.Text = "a<b>b</b> <COLOR=#FF000080>c</color><x>";
        Assert.True(textMesh.Layout.CharacterCount < textMesh.Text.Length);
        // The switch alone must cause a new layout, since the text stays the same. Now each char
        // of the string counts as one character.
        textMesh.IsRichText = false;
        Assert.Equal(textMesh.Text.Length, textMesh.Layout.CharacterCount);
    }

    [Theory]
    [InlineData("Яа")]
    [InlineData("Ωα")]
    public void Characters_that_the_font_lacks_are_taken_from_a_system_font(string letters)
    {
        textMesh.Text = letters;
        // Heights grow upwards, so the capital must reach higher than the small letter by at least
        // a twentieth of the font size, which rules out mere rounding.
        var (capital, small) = (textMesh.Layout.Characters[0], textMesh.Layout.Characters[1]);
        // Without a suitable font, both letters would be boxes of the same height.
        Assert.True(capital.TopLeft.Y > small.TopLeft.Y + textMesh.Layout.FontSize / 20);
    }

    [Fact]
    public void Texts_in_a_size_group_shrink_and_grow_together()
    {
        var otherTextMesh = new SceneObject("other").Add<TextMesh>();
        var sizeGroup = new SceneObject("row").Add<FontSizeGroup>();
        foreach (var member in (ReadOnlySpan<TextMesh>)[textMesh, otherTextMesh])
        {
            (member.Text, member.FontSize, member.SmallestFontSize) = ("Go", 40, 10);
            member.RectTransform.SizeDelta = new(120, 50);
            sizeGroup.Add(member);
        }
        // "Go" fits its area at full size, so the group has no reason to shrink either text.
        Assert.Equal((40, 40), (textMesh.Layout.FontSize, otherTextMesh.Layout.FontSize));

        // Only this text is too long for 120 units, yet the other must take over its smaller size.
        otherTextMesh.Text = "Unranked match";
        Assert.InRange(otherTextMesh.Layout.FontSize, 10, 30);
        Assert.Equal(otherTextMesh.Layout.FontSize, textMesh.Layout.FontSize);

        // With enough width for the long text nothing limits the group any more, so both must
        // return to 40 and not stay at the size they had shrunk to.
        otherTextMesh.RectTransform.SizeDelta = new(600, 50);
        Assert.Equal((40, 40), (otherTextMesh.Layout.FontSize, textMesh.Layout.FontSize));
    }

    [Fact]
    public void Changes_to_vertices_are_kept_until_the_next_layout()
    {
        textMesh.Text = "wow";
        // This reference is kept across the rebuild on purpose: the last two asserts read through
        // it, so a rebuild must refill the same mesh object and not replace it.
        var mesh = textMesh.Layout.Meshes[0];
        mesh.Colors[0].A = 7;
        mesh.Positions[0] = Vector3.Zero;
        // Reading Layout again with no property changed must not run the layout, or the edited
        // alpha of 7 would be lost.
        Assert.Equal(7, textMesh.Layout.Meshes[0].Colors[0].A);
        textMesh.RebuildLayout();
        Assert.Equal(255, mesh.Colors[0].A);
        Assert.Equal(textMesh.Layout.Characters[0].BottomLeft, mesh.Positions[0]);
    }

    /// <summary>
    /// The cases cover breaks at spaces, inside a word that is too long, after hyphens, and at line
    /// feeds, where the empty line counts too. Line feeds have no glyph, so they are taken out of
    /// the expected text.
    /// </summary>
    [Theory]
    [InlineData("one two three four", 3)]
    [InlineData("unbreakable", 2)]
    [InlineData("Kung-Fu-Hund", 2)]
    [InlineData("a\n\nb", 3)]
    public void Text_wraps_to_the_width_of_its_area(string content, int lineCount) =>
        CheckLines(content, TextOverflow.Visible, lineCount, visibleText: content.Replace("\n", ""));

    [Theory]
    [InlineData(TextOverflow.Truncate, false)]
    [InlineData(TextOverflow.Ellipsis, true)]
    public void An_ellipsis_can_replace_the_space_after_the_last_visible_word(TextOverflow overflow, bool hasEllipsis)
    {
        CheckLines("one two three four", overflow, lineCount: 2, visibleText: "one two three");
        // Index 13 is the space after "three". With an ellipsis this entry gains a glyph but must
        // still report a space as its character, because CheckLines drops spaces before it
        // compares the visible text.
        Assert.Equal(hasEllipsis, textMesh.Layout.Characters["one two three".Length].HasGlyph);
    }

    /// <summary>
    /// Even an empty text has one line, and the ellipsis mode must not add a glyph to it.
    /// </summary>
    [Fact]
    public void An_empty_text_is_not_truncated() =>
        CheckLines("", TextOverflow.Ellipsis, lineCount: 1, visibleText: "");

    /// <summary>
    /// Down to size 20 the whole word can shrink onto one line, so it stays whole. At 36 it is
    /// still too wide and breaks after five letters; the expected lines show that no hyphen is
    /// added to Characters.
    /// </summary>
    [Theory]
    [InlineData(20, "Dampfschiff!")]
    [InlineData(36, "Dampf|schiff!")]
    public void A_word_is_hyphenated_if_it_cannot_shrink_enough(float smallestSize, string expectedLines)
    {
        // The hyphenator is static and shared by all layouts, so it has to be put back. The layout
        // is taken while the test's function is set, and restoring comes before the asserts so
        // that a failed one cannot leave it behind.
        var originalHyphenator = TextLayout.FindHyphenPositions;
        // The word arrives without its exclamation mark; any other word gets no break positions.
        TextLayout.FindHyphenPositions = static word => word == "Dampfschiff" ? [5] : [];
        textMesh.RectTransform.Resize(new(150, 200));
        (textMesh.Text, textMesh.FontSize, textMesh.SmallestFontSize) = ("Dampfschiff!", 40, smallestSize);
        var layout = textMesh.Layout;
        TextLayout.FindHyphenPositions = originalHyphenator;
        Assert.True(layout.Fits);
        Assert.Equal(expectedLines, string.Join('|', layout.Characters.ToArray()
            .GroupBy(character => character.LineIndex)
            .Select(line => string.Concat(line.Select(character => character.Character)))));
    }

    [Fact]
    public void A_minus_sign_stays_on_the_line_of_its_number()
    {
        textMesh.Text = "Attack -1";
        // Trying widths from 60 to 196 in steps of 4 moves the line break through the text, so
        // some widths would tempt the layout to break right after the minus.
        for (var width = 60; width < 200; width += 4)
        {
            textMesh.RectTransform.Resize(new(width, 100));
            Assert.Equal(textMesh.Layout.Characters[^2].LineIndex, textMesh.Layout.Characters[^1].LineIndex);
        }
    }

    [Fact]
    public void A_text_shrinks_to_fit_its_area_but_not_below_its_smallest_size()
    {
        const int roundingTolerance = 1;
        textMesh.RectTransform.Resize(new(200, 50));
        (textMesh.Text, textMesh.FontSize, textMesh.SmallestFontSize) = ("A rather long sentence", 60, 10);
        Assert.InRange(textMesh.Layout.FontSize, 15, 25);
        Assert.True(textMesh.Layout.TextDimensions.Y <= 50 + roundingTolerance);
        // The text needed a size of 25 or less to fit, so 30 is too large for the area. The
        // smallest size wins over fitting.
        textMesh.SmallestFontSize = 30;
        Assert.Equal(30, textMesh.Layout.FontSize);
    }

    [Fact]
    public void Several_characters_can_form_one_glyph()
    {
        textMesh.Text = "क्षा";
        // The string has four chars that are drawn joined. One entry carries the glyph and the
        // other three must report none.
        Assert.Single(textMesh.Layout.Characters.ToArray(), character => character.HasGlyph);
    }

    [Fact]
    public void Right_to_left_text_starts_on_the_right()
    {
        (textMesh.Text, textMesh.RightToLeft) = ("אב", true);
        // Index 0 is the first letter of the text, so it must lie to the right of index 1. The
        // 0.01 allows for rounding where the two edges touch.
        Assert.True(textMesh.Layout.Characters[0].Left >= textMesh.Layout.Characters[1].Right - 0.01f);
    }

    /// <summary>
    /// The first letter sets the direction of the whole line, while digits keep their own order
    /// inside Hebrew text. So "אבג, דה 3.5" starts at the right and its number, still readable as
    /// 3.5, ends up leftmost.
    /// </summary>
    [Theory]
    [InlineData("אבג", "גבא")]
    [InlineData("Nala אבג 27!", "Nala 27 גבא!")]
    [InlineData("אבג, דה 3.5", "3.5 הד ,גבא")]
    [InlineData("אבג Nala", "גבא Nala")]
    [InlineData("Nala 27 (ok) -1", "Nala 27 (ok) -1")]
    public void Hebrew_letters_are_shown_from_right_to_left(string content, string expectedFromLeftToRight)
    {
        // The area is wide enough for one line, which is what makes sorting by the left edge give
        // the reading order on screen.
        textMesh.RectTransform.Resize(new(1000, 100));
        textMesh.Text = content;
        Assert.Equal(expectedFromLeftToRight, string.Concat(textMesh.Layout.Characters.ToArray()
            .OrderBy(character => character.Left).Select(character => character.Character)));
    }

    /// <summary>
    /// Lays out the text at size 36 in an area of 150 by 100, then checks line count, width and
    /// visible characters. Spaces are dropped on both sides because they normally have no glyph, so
    /// the comparison says nothing about them.
    /// </summary>
    void CheckLines(string content, TextOverflow overflow, int lineCount, string visibleText)
    {
        textMesh.RectTransform.Resize(new(150, 100));
        (textMesh.Text, textMesh.FontSize, textMesh.Overflow) = (content, 36, overflow);
        var layout = textMesh.Layout;
        Assert.Equal(lineCount, layout.LineCount);
        Assert.True(layout.TextDimensions.X <= 150);
        var visibleCharacters = string.Concat(layout.Characters.ToArray().Where(character => character.HasGlyph)
            .Select(character => character.Character));
        Assert.Equal(visibleText.Replace(" ", ""), visibleCharacters.Replace(" ", ""));
    }
}
