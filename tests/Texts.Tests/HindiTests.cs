namespace Korvu.Records.Tests;

public class HindiTests
{
    [Theory]
    [InlineData("कमल", "dey")]
    [InlineData("कि", "fd")] // the short i goes before its consonant
    [InlineData("स्थिति", "fLFkfr")] // and before half consonants
    [InlineData("िक", "\u093Fd")] // with nothing before it, it stays
    [InlineData("कर्म", "deZ")] // an r without vowel goes behind the syllable
    [InlineData("वर्षों", "o\"kksaZ")] // and behind its signs
    [InlineData("र्क कर्म", "j~d dj~e")] // but one at the start holds up the others
    [InlineData("सर् है", "lj~ gS")] // and one at the end of a word has no syllable
    [InlineData("'क' 'ख'", "^d* ^[k*")]
    [InlineData("१२३", "ƒ„…")]
    [InlineData("x: 5.", "Û% 5-")]
    [InlineData("क्षत्रिय", "{kf=;")]
    public void Text_is_rewritten_for_the_old_font(string text, string signs) =>
        Assert.Equal(signs, LocManager.GetCorrectedHindiText(text));
}
