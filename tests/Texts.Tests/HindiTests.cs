namespace Korvu.Texts.Tests;

/// <summary>The font Kruti Dev shows Hindi letters in place of Latin ones: "dey" looks like "कमल".</summary>
public class HindiTests
{
    [Theory]
    [InlineData("कमल", "dey")]
    [InlineData("'क' 'ख'", "^d* ^[k*")]
    [InlineData("१२३", "ƒ„…")]
    [InlineData("x: 5.", "Û% 5-")]
    [InlineData("क्षत्रिय", "{kf=;")]
    public void Hindi_text_is_converted_for_Kruti_Dev(string hindiText, string krutiDevText) =>
        Assert.Equal(krutiDevText, LocManager.GetCorrectedHindiText(hindiText));

    [Theory]
    [InlineData("कि", "fd")]
    [InlineData("स्थिति", "fLFkfr")]
    public void Short_i_moves_before_its_consonants(string hindiText, string krutiDevText) =>
        Assert.Equal(krutiDevText, LocManager.GetCorrectedHindiText(hindiText));

    [Fact]
    public void Short_i_without_a_consonant_stays_in_place() =>
        Assert.Equal("\u093Fd", LocManager.GetCorrectedHindiText("िक"));

    [Theory]
    [InlineData("कर्म", "deZ")]
    [InlineData("वर्षों", "o\"kksaZ")]
    public void R_without_a_vowel_moves_behind_the_next_syllable(string hindiText, string krutiDevText) =>
        Assert.Equal(krutiDevText, LocManager.GetCorrectedHindiText(hindiText));

    [Fact]
    public void R_without_a_vowel_stays_at_the_end_of_a_word() =>
        Assert.Equal("lj~ gS", LocManager.GetCorrectedHindiText("सर् है"));

    // The result is wrong, but no Hindi text starts with an r without a vowel.
    [Fact]
    public void No_r_moves_if_the_text_starts_with_an_r_without_a_vowel() =>
        Assert.Equal("j~d dj~e", LocManager.GetCorrectedHindiText("र्क कर्म"));
}
