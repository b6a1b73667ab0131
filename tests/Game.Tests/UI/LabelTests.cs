/*
 * Checks how a label turns text with tags into laid-out characters, colours and a fade-in, and how
 * it follows the language. The test framework creates a new instance for each test, so each gets
 * its own world and a label with the effects red, half and slow. The tests set a text, run frames
 * where effects or fading need time, and read the result from the label's layout through the
 * helpers below. The language is shared beyond the instance, which is why Dispose sets it back.
 */
using Korvu.Engine.Text;
using Korvu.Game.UI.Labels.Effects;

namespace Korvu.Game.Tests.UI;

public sealed class LabelTests : IDisposable
{
    /// <summary>
    /// The layout stores a line break as this character. The helpers turn it back into \n, so that
    /// expected texts can be written normally.
    /// </summary>
    const string LineBreakInLayout = "\0";

    static readonly Color32 red = new(255, 0, 0);

    readonly World world = new();
    readonly UILocLabelTextMesh label;

    public LabelTests()
    {
        LocalisationSetup.ConnectTextsTo(world);
        LocManager.SetLanguage(LocLanguages.English);
        label = new SceneObject("canvas").Add<Canvas>().Object.AddLabel(textId: 0, TextStyle.Body);
        label.Area.Place(default, default, new(900, 400));
        label.AvailableEffects = new()
        {
            Effects =
            [
                new ColourTextMeshEffect { Code = "red", Colour = red, Bold = true },
                new ShakeTextMeshEffect { Code = "half", Colour = red, BaseScale = 0.5f },
                new SimpleTextMeshEffect
                {
                    Code = "slow", OverrideFadeInSpeed = true, FadeInSpeeed = FadeInSpeeds.Slow,
                },
            ],
        };
    }

    public void Dispose()
    {
        LocManager.SetLanguage(LocLanguages.English);
        world.Dispose();
    }

    string ShownText =>
        string.Concat(label.TextMesh.Layout.Characters.ToArray().Select(character => character.Character))
            .Replace(LineBreakInLayout, "\n");

    /// <summary>
    /// Characters without a glyph are left out, so a line break between red letters does not
    /// appear: a, break, b gives "ab".
    /// </summary>
    string GetTextInColour(Color32 colour) => string.Concat(label.TextMesh.Layout.Characters.ToArray()
        .Where(character => character.HasGlyph && GetColour(character) == colour)
        .Select(character => character.Character)).Replace(LineBreakInLayout, "\n");

    /// <summary>
    /// One vertex stands for the whole character. The mesh index is needed because the characters
    /// of a layout can be spread over several meshes.
    /// </summary>
    Color32 GetColour(TextCharacter character) =>
        label.TextMesh.Layout.Meshes[character.MeshIndex].Colors[character.FirstVertexIndex];

    /// <summary>
    /// A character counts as soon as its alpha is above 0, even if it is still fading in. Glyphs
    /// are not checked here; the tests that count use digits only.
    /// </summary>
    int CountVisibleCharacters() =>
        label.TextMesh.Layout.Characters.ToArray().Count(character => GetColour(character).A > 0);

    /// <summary>
    /// The cases show that tag names ignore case and may have a space on either side, while two
    /// spaces before the name leave the tag as plain text. An ellipsis becomes three dots that are
    /// all coloured, and an empty pair of tags colours nothing.
    /// </summary>
    [Theory]
    [InlineData("{red}ab{/red} {red}cd{/red}", "ab cd", "abcd")]
    [InlineData("{ RED }a\nb{ / red }c", "a\nbc", "ab")]
    // {half} is red, too.
    [InlineData("x{half}{red}ab{/red}c{/half}y", "xabcy", "abc")]
    [InlineData("<color=#00FF00FF>go</color> {red}…{/red}!", "go ...!", "...")]
    [InlineData("{  red}a{/red}", "{  red}a{/red}", "")]
    [InlineData("{red}{/red}plain", "plain", "")]
    public void Effects_cover_the_characters_between_their_tags(
        string text, string expectedText, string expectedRedText)
    {
        label.SetTextDirectly(text, _hasMarkup: true);
        world.RunFrame(0.1f);
        Assert.Equal((expectedText, expectedRedText), (ShownText, GetTextInColour(red)));
    }

    [Fact]
    public void Markup_in_a_players_text_is_shown_as_plain_text()
    {
        // The shown text can contain this invisible character where markup was disarmed, so it is
        // removed before comparing.
        const string invisibleEscape = "\u2060";
        label.SetTextDirectly("{red}<b>Rex</b>{/red}");
        Assert.Equal("{red}<b>Rex</b>{/red}", ShownText.Replace(invisibleEscape, ""));
        // The name is an argument of a translated text; its tags must stay visible there, too.
        label.Set(LocIDs.Tut_Dialogue_Torvik_Welcome_Player_1, ["{red}<i>"]);
        Assert.StartsWith("{red}<i>! A fine name.", ShownText.Replace(invisibleEscape, ""));
    }

    /// <summary>
    /// In the first case the Latin run is wrapped in its own font, so its letters are not replaced.
    /// In the second the inner bold tags vanish, because one pair encloses the whole result.
    /// </summary>
    [Theory]
    // The Hindi font shows Hindi letters in place of Latin ones, for example क in place of d.
    [InlineData("नाम: Rex 24।", "uke% <font=Latin>Rex 24</font>A")]
    [InlineData("<b>कमल</b>, कमल", "dey] dey")]
    public void Hindi_text_is_converted_for_the_Hindi_font_and_always_bold(string text, string expected) =>
        Assert.Equal($"<b>{expected}</b>", HindiFontText.Convert(text, latinFontName: "Latin"));

    [Fact]
    public void A_scaled_character_keeps_its_centre()
    {
        label.SetTextDirectly("{half}W{/half}", _hasMarkup: true);
        world.RunFrame(0.1f);
        var character = label.TextMesh.Layout.Characters[0];
        var scaledCorners = label.TextMesh.Layout.Meshes[0].Positions;
        // The character keeps its unscaled corners while the mesh holds the scaled ones. With
        // corners at 10 and 30, the mesh should span 15 to 25: the width falls from 20 to 10.
        Assert.Equal((character.TopRight.X - character.TopLeft.X) / 2, scaledCorners[2].X - scaledCorners[1].X,
            precision: 3);
        // The sum of two opposite corners is twice the centre, so equal sums mean an equal centre:
        // 10 + 30 = 15 + 25.
        Assert.Equal(character.TopRight.X + character.BottomLeft.X, scaledCorners[2].X + scaledCorners[0].X,
            precision: 3);
    }

    [Fact]
    public void Characters_appear_more_slowly_in_slow_words()
    {
        var fadeInEventCount = 0;
        label.OnCharacterFadeIn += () => fadeInEventCount++;
        label.TextState = TextStates.FadingIn;
        label.SetTextDirectly("0123456789{slow}0123456789{/slow}", _hasMarkup: true);
        world.RunFrame(0.16f);
        // Eight characters in 0.16 seconds fit one per 0.02. The event is raised once for the
        // frame, not once per character.
        Assert.Equal((8, 1), (CountVisibleCharacters(), fadeInEventCount));
        // This frame still has the normal speed, although the slow word begins in it.
        world.RunFrame(0.1f);
        // At normal speed 0.1 seconds add 5 characters, 3 of them in the slow word; the next frame
        // adds just 1.
        Assert.Equal((13, 2), (CountVisibleCharacters(), fadeInEventCount));
        world.RunFrame(0.1f);
        Assert.Equal((14, 3), (CountVisibleCharacters(), fadeInEventCount));
        for (var i = 0; i < 10; i++)
            world.RunFrame(0.1f);
        Assert.Equal((20, TextStates.AllTextShown), (CountVisibleCharacters(), label.TextState));
    }

    [Fact]
    public void A_new_size_does_not_restart_the_fade_in()
    {
        label.TextState = TextStates.FadingIn;
        label.SetTextDirectly("0123456789{slow}0123456789{/slow}", _hasMarkup: true);
        world.RunFrame(0.16f);
        Assert.Equal(8, CountVisibleCharacters());
        // The narrower area forces a new layout. The count is checked without a frame in between,
        // so the characters already shown must survive the change itself.
        label.Area.SizeDelta = new(400, 400);
        Assert.Equal(8, CountVisibleCharacters());
        for (var i = 0; i < 11; i++)
            world.RunFrame(0.1f);
        Assert.Equal(20, CountVisibleCharacters());
    }

    [Fact]
    public void A_new_language_changes_translated_labels_but_not_fixed_texts()
    {
        var fixedText = label.Object.Parent!.AddText("Rex", TextStyle.Body);
        var composedText = label.Object.Parent!.AddText("", TextStyle.Body);
        // A function is passed instead of a string, so the label can compose its text again when
        // the language changes.
        composedText.SetTextDirectly(static () => LocManager.GetTextViaLocHashID(LocIDs.Confirm_Yes) + " Rex");
        label.Set(LocIDs.Confirm_Yes);
        LocManager.SetLanguage(LocLanguages.German);
        Assert.Equal(("Ja", "Rex", "Ja Rex"),
            (label.TextMesh.Text, fixedText.TextMesh.Text, composedText.TextMesh.Text));
    }

    [Fact]
    public void A_hidden_label_shows_the_new_language_when_it_appears_again()
    {
        label.Set(LocIDs.Confirm_Yes);
        label.Object.SetActive(false);
        LocManager.SetLanguage(LocLanguages.Spanish);
        label.Object.SetActive(true);
        // No frame has run since the label was activated, so the activation itself must have
        // refreshed the text.
        Assert.Equal("Sí", label.TextMesh.Text);
    }
}
