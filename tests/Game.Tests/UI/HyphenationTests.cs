/*
 * Checks hyphenation by removing the hyphens from a correctly divided word, asking for the
 * positions and putting the hyphens back in.
 */
using Korvu.Game.UI.Words;

namespace Korvu.Game.Tests.UI;

public class HyphenationTests
{
    // At least three letters stay together at the start and at the end of a word.
    [Theory]
    [InlineData(LocLanguages.German, "Fle-der-maus-num-mer")]
    [InlineData(LocLanguages.German, "Biblio-theks-aus-weis")]
    [InlineData(LocLanguages.German, "Über-ra-schungs-test")]
    [InlineData(LocLanguages.Spanish, "Colec-cio-na-cin-tu-ro-nes")]
    [InlineData(LocLanguages.Italian, "Acchiap-pa-so-gni")]
    public void Words_are_divided_by_the_rules_of_their_language(LocLanguages language, string hyphenatedWord)
    {
        LocManager.SetLanguage(language);
        var word = hyphenatedWord.Replace("-", "");
        // FindHyphenPositions takes no language and depends on the current one, so the set is
        // filled before English returns.
        var hyphenPositions = Hyphenation.FindHyphenPositions(word).ToHashSet();
        LocManager.SetLanguage(LocLanguages.English);
        // A position is the index of the letter after the hyphen: Fledermausnummer gives 3, 6, 10
        // and 13.
        var result = string.Concat(word.Select((letter, i) => (hyphenPositions.Contains(i) ? "-" : "") + letter));
        Assert.Equal(hyphenatedWord, result);
    }
}
