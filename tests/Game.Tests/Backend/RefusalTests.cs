/*
 * Checks that RefusalTranslator gives German texts for reasons it knows and returns an unknown
 * reason unchanged.
 */
namespace Korvu.Game.Tests.Backend;

public class RefusalTests
{
    [Theory]
    [InlineData("You cannot afford this.", "Dein Geldbeutel sagt nein.")]
    [InlineData("The deck's name is too long.", "Dieser Name passt nicht auf die Deckschachtel.")]
    [InlineData("An unknown reason.", "An unknown reason.")]
    public void Only_known_reasons_for_a_refusal_are_translated(string reason, string translation)
    {
        using var screenWithTexts = new UI.PanelFixture();
        LocManager.SetLanguage(LocLanguages.German);
        try
        {
            Assert.Equal(translation, RefusalTranslator.Translate(reason).SubString);
        }
        finally
        {
            // The language is global state, so it is restored even after a failed assertion, or
            // later tests would run in German.
            LocManager.SetLanguage(LocLanguages.English);
        }
    }
}
