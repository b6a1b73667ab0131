namespace Korvu.Records.Tests;

public class HindiTests
{
    [Theory]
    [InlineData("कमल", "dey")]
    [InlineData("कि", "fd")] // the short i is written before its consonant
    [InlineData("स्थिति", "fLFkfr")] // and before half consonants
    [InlineData("िक", "\u093Fd")] // a short i without a consonant stays in place
    [InlineData("कर्म", "deZ")] // an r without a vowel is written after the syllable
    [InlineData("वर्षों", "o\"kksaZ")] // and after the signs of the syllable
    [InlineData("र्क कर्म", "j~d dj~e")] // if the text starts with such an r, none of them is moved
    [InlineData("सर् है", "lj~ gS")] // at the end of a word, such an r stays in place
    [InlineData("'क' 'ख'", "^d* ^[k*")]
    [InlineData("१२३", "ƒ„…")]
    [InlineData("x: 5.", "Û% 5-")]
    [InlineData("क्षत्रिय", "{kf=;")]
    public void Text_is_converted_for_the_old_font(string text, string signs) =>
        Assert.Equal(signs, LocManager.GetCorrectedHindiText(text));
}
