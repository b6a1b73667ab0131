/*
 * Runs names through ProfanityFilter.GetWarningTextId and compares the locId of the result with
 * the expected one.
 */
using Korvu.Game.UI.Words;

namespace Korvu.Screens.Tests;

public sealed class ProfanityFilterTests
{
    const int NoWarning = 0;

    /// <summary>
    /// Offensive letters within a longer harmless word pass, but spaces between the letters of an
    /// offensive word do not hide it. Umlauts, Hindi letters, apostrophes, hyphens and digits are
    /// not special characters.
    /// </summary>
    [Theory]
    [InlineData("Nala from the North", NoWarning)]
    [InlineData("Analisa Cockburn", NoWarning)]
    [InlineData("Köttbullar", NoWarning)]
    [InlineData("Ignazio Reputation", NoWarning)]
    [InlineData("Pippa the Ballerina", NoWarning)]
    [InlineData("Frischer Specchio", NoWarning)]
    [InlineData("हिन्दी वाला", NoWarning)]
    [InlineData("O'Neill-2", NoWarning)]
    [InlineData("f u c k e r", LocIDs.TextInput_ProfanityWarning)]
    [InlineData("Arschloch", LocIDs.TextInput_ProfanityWarning)]
    [InlineData("Biscuit <b>", LocIDs.TextInput_SpecialCharacterWarning)]
    [InlineData("Biscuit 🍪", LocIDs.TextInput_SpecialCharacterWarning)]
    public void Only_offensive_words_and_special_characters_are_refused(string name, int warningTextId) =>
        Assert.Equal(warningTextId, ProfanityFilter.GetWarningTextId(name).locId);
}
