namespace Korvu.Game.Tests.Backend;

public class RefusalTests
{
    [Theory]
    [InlineData("You cannot afford this.", "Dein Geldbeutel sagt nein.")]
    [InlineData("The deck's name is too long.", "Dieser Name passt nicht auf die Deckschachtel.")]
    [InlineData("Something new.", "Something new.")]
    public void Players_read_the_reasons_of_the_server_in_their_language(string reason, string read)
    {
        using var screen = new UI.PanelScreen(UI.PanelScreen.Settings());
        LocManager.SetLanguage(LocLanguages.German);
        try
        {
            Assert.Equal(read, RefusalTranslator.Translate(reason).SubString);
        }
        finally
        {
            LocManager.SetLanguage(LocLanguages.English);
        }
    }
}
