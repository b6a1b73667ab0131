namespace Korvu.Records.Tests;

/// <summary>Kruti Dev, an old font, shows Hindi letters in place of Latin ones: "dey" looks like "कमल".</summary>
public class HindiTests
{
    [Theory]
    [InlineData("कमल", "dey")]
    [InlineData("कि", "fd")] // the short i moves before its consonant
    [InlineData("स्थिति", "fLFkfr")] // the short i also moves before half consonants
    [InlineData("िक", "\u093Fd")] // a short i without a consonant stays in place
    [InlineData("कर्म", "deZ")] // an r without a vowel moves behind the next syllable
    [InlineData("वर्षों", "o\"kksaZ")] // the r also moves behind the vowel signs of this syllable
    [InlineData("र्क कर्म", "j~d dj~e")] // no r moves if the text starts with an r without a vowel
    [InlineData("सर् है", "lj~ gS")] // at the end of a word, an r without a vowel stays in place
    [InlineData("'क' 'ख'", "^d* ^[k*")]
    [InlineData("१२३", "ƒ„…")]
    [InlineData("x: 5.", "Û% 5-")]
    [InlineData("क्षत्रिय", "{kf=;")]
    public void Hindi_text_becomes_the_characters_of_the_old_font(string text, string characters) =>
        Assert.Equal(characters, LocManager.GetCorrectedHindiText(text));
}
