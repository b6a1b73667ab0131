using System.Numerics;
using Korvu.Engine.Rendering;
using Korvu.Engine.Scenes;
using Korvu.Engine.Text;

namespace Korvu.Engine.Tests;

public sealed class TextLayoutTests : IDisposable
{
    readonly World world = new();
    readonly TextMesh text = new SceneObject("text").Add<TextMesh>();

    public void Dispose() => world.Dispose();

    [Fact]
    public void Tags_style_the_text_and_do_not_count_as_characters()
    {
        text.Text = "a<b>b</b> <COLOR=#FF000080>c</color><x>";
        var layout = text.Layout;
        Assert.Equal("ab c<x>", string.Concat(layout.Characters.ToArray().Select(character => character.Character)));
        Assert.False(layout.Characters[2].IsVisible);
        var red = layout.Characters[3];
        Assert.Equal(new Color32(255, 0, 0, 128), layout.Meshes[red.MeshIndex].Colors[red.FirstVertex]);
        Assert.Equal(red.TopRight, layout.Meshes[red.MeshIndex].Positions[red.FirstVertex + 2]);

        text.IsRichText = false;
        Assert.Equal(text.Text.Length, text.Layout.CharacterCount);
    }

    [Theory]
    [InlineData("Яа")]
    [InlineData("Ωα")]
    public void Characters_that_the_font_lacks_are_taken_from_a_system_font(string letters)
    {
        text.Text = letters;
        var (capital, small) = (text.Layout.Characters[0], text.Layout.Characters[1]);
        // If no font had these letters, both would be drawn as boxes of the same height.
        Assert.True(capital.TopLeft.Y > small.TopLeft.Y + text.Layout.Size / 20);
    }

    [Fact]
    public void Labels_of_a_group_shrink_and_grow_together()
    {
        var other = new SceneObject("other").Add<TextMesh>();
        var group = new SceneObject("row").Add<TextSizeGroup>();
        foreach (var label in (ReadOnlySpan<TextMesh>)[text, other])
        {
            (label.Text, label.Size, label.SmallestSize, label.RectTransform.SizeDelta) = ("Go", 40, 10, new(120, 50));
            group.Add(label);
        }
        Assert.Equal((40, 40), (text.Layout.Size, other.Layout.Size));

        other.Text = "Unranked match";
        Assert.InRange(other.Layout.Size, 10, 30);
        Assert.Equal(other.Layout.Size, text.Layout.Size);

        other.RectTransform.SizeDelta = new(600, 50);
        Assert.Equal((40, 40), (other.Layout.Size, text.Layout.Size));
    }

    [Fact]
    public void Changes_to_vertices_are_kept_until_the_next_layout()
    {
        text.Text = "wow";
        var mesh = text.Layout.Meshes[0];
        mesh.Colors[0].A = 7;
        mesh.Positions[0] = Vector3.Zero;
        Assert.Equal(7, text.Layout.Meshes[0].Colors[0].A);
        text.Rebuild();
        Assert.Equal(255, mesh.Colors[0].A);
        Assert.Equal(text.Layout.Characters[0].BottomLeft, mesh.Positions[0]);
    }

    [Theory]
    [InlineData("one two three four", TextOverflow.Visible, 3, "one two three four")]
    [InlineData("one two three four", TextOverflow.Truncate, 2, "one two three")]
    [InlineData("one two three four", TextOverflow.Ellipsis, 2, "one two three")]
    [InlineData("unbreakable", TextOverflow.Visible, 2, "unbreakable")]
    [InlineData("Kung-Fu-Hund", TextOverflow.Visible, 2, "Kung-Fu-Hund")]
    [InlineData("a\n\nb", TextOverflow.Visible, 3, "ab")]
    [InlineData("", TextOverflow.Ellipsis, 1, "")]
    public void Text_wraps_to_its_width_and_follows_its_overflow_setting(string content, TextOverflow overflow,
        int lineCount, string expected)
    {
        text.RectTransform.Resize(new(150, 100));
        (text.Text, text.Size, text.Overflow) = (content, 36, overflow);
        var layout = text.Layout;
        Assert.Equal(lineCount, layout.LineCount);
        Assert.True(layout.TextDimensions.X <= 150);
        var visibleText = string.Concat(layout.Characters.ToArray().Where(character => character.IsVisible)
            .Select(character => character.Character));
        // The layout lists an ellipsis as the character that it replaces, which is a space in these texts.
        Assert.Equal(expected.Replace(" ", "")
            + (overflow == TextOverflow.Ellipsis && layout.IsTruncated ? " " : ""), visibleText);
    }

    [Theory]
    [InlineData(20, "Dampfschiff!")]
    [InlineData(36, "Dampf|schiff!")]
    public void A_word_that_would_be_too_small_is_divided_between_syllables(float smallestSize, string lines)
    {
        var previousFunction = TextLayout.FindHyphenPositions;
        TextLayout.FindHyphenPositions = static word => word == "Dampfschiff" ? [5] : [];
        text.RectTransform.Resize(new(150, 200));
        (text.Text, text.Size, text.SmallestSize) = ("Dampfschiff!", 40, smallestSize);
        var layout = text.Layout;
        TextLayout.FindHyphenPositions = previousFunction;
        Assert.True(layout.Fits);
        Assert.Equal(lines, string.Join('|', layout.Characters.ToArray().GroupBy(character => character.LineIndex)
            .Select(line => string.Concat(line.Select(character => character.Character)))));
    }

    [Fact]
    public void A_minus_sign_stays_on_the_line_of_its_number()
    {
        text.Text = "Attack -1";
        for (var width = 60; width < 200; width += 4)
        {
            text.RectTransform.Resize(new(width, 100));
            Assert.Equal(text.Layout.Characters[^2].LineIndex, text.Layout.Characters[^1].LineIndex);
        }
    }

    [Fact]
    public void A_text_shrinks_to_its_rectangle_but_not_below_its_smallest_size()
    {
        text.RectTransform.Resize(new(200, 50));
        (text.Text, text.Size, text.SmallestSize) = ("A rather long sentence", 60, 10);
        Assert.InRange(text.Layout.Size, 15, 25);
        Assert.True(text.Layout.TextDimensions.Y <= 51);
        text.SmallestSize = 30;
        Assert.Equal(30, text.Layout.Size);
    }

    [Fact]
    public void Several_characters_can_form_one_glyph()
    {
        text.Text = "क्षा";
        Assert.Single(text.Layout.Characters.ToArray(), character => character.IsVisible);
    }

    [Fact]
    public void Right_to_left_text_starts_on_the_right()
    {
        (text.Text, text.RightToLeft) = ("אב", true);
        Assert.True(text.Layout.Characters[0].Left >= text.Layout.Characters[1].Right - 0.01f);
    }

    /// <param name="expected">The letters as they appear from left to right.</param>
    [Theory]
    [InlineData("אבג", "גבא")]
    [InlineData("Nala אבג 27!", "Nala 27 גבא!")]
    [InlineData("אבג, דה 3.5", "3.5 הד ,גבא")]
    [InlineData("אבג Nala", "גבא Nala")]
    [InlineData("Nala 27 (ok) -1", "Nala 27 (ok) -1")]
    public void Hebrew_letters_are_shown_from_right_to_left(string content, string expected)
    {
        text.RectTransform.Resize(new(1000, 100));
        text.Text = content;
        Assert.Equal(expected, string.Concat(text.Layout.Characters.ToArray().OrderBy(character => character.Left)
            .Select(character => character.Character)));
    }
}
