/*
 * Checks word division by removing the hyphens from the expected text, asking Syllables for
 * positions and putting hyphens back. A position is the index of the letter after the hyphen: 3
 * for Fle-der.
 */
using Korvu.Game.UI.Words;

namespace Korvu.Game.Tests.UI;

public class SyllablesTests
{
    [Theory]
    [InlineData(LocLanguages.German, "Fle-der-maus-num-mer")]
    [InlineData(LocLanguages.German, "Biblio-theks-aus-weis")]
    [InlineData(LocLanguages.German, "Über-ra-schungs-test")]
    [InlineData(LocLanguages.Spanish, "Colec-cio-na-cin-tu-ro-nes")]
    [InlineData(LocLanguages.Italian, "Acchiap-pa-so-gni")]
    public void Words_are_divided_by_the_rules_of_their_language(LocLanguages language, string expected)
    {
        LocManager.SetLanguage(language);
        var word = expected.Replace("-", "");
        var hyphenPositions = Syllables.FindHyphenPositions(word).ToHashSet();
        // The language is static, so it is set before the assertion, which may throw.
        LocManager.SetLanguage(LocLanguages.English);
        Assert.Equal(expected,
            string.Concat(word.Select((letter, i) => (hyphenPositions.Contains(i) ? "-" : "") + letter)));
    }
}
