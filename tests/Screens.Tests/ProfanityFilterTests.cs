using Korvu.Game.UI.Words;

namespace Korvu.Screens.Tests;

public sealed class ProfanityFilterTests
{
    [Theory]
    [InlineData("Nala from the North", 0)]
    [InlineData("Analisa Cockburn", 0)]
    [InlineData("Köttbullar", 0)]
    [InlineData("Ignazio Reputation", 0)]
    [InlineData("Pippa the Ballerina", 0)]
    [InlineData("Frischer Specchio", 0)]
    [InlineData("हिन्दी वाला", 0)]
    [InlineData("O'Neill-2", 0)]
    [InlineData("f u c k e r", LocIDs.TextInput_ProfanityWarning)]
    [InlineData("Arschloch", LocIDs.TextInput_ProfanityWarning)]
    [InlineData("Biscuit <b>", LocIDs.TextInput_SpecialCharacterWarning)]
    [InlineData("Biscuit 🍪", LocIDs.TextInput_SpecialCharacterWarning)]
    public void Only_offensive_words_and_special_characters_are_refused(string name, int warningTextId) =>
        Assert.Equal(warningTextId, ProfanityFilter.GetWarning(name).locId);
}
