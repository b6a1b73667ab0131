/*
 * Starts a headless game against a temporary server, once to check the settings and once to play
 * until a new player reaches Korvu creation. The server is declared first and so is disposed of
 * last, after the game that uses it.
 */
using Korvu.Game.Battle.Match;
using Korvu.Game.Tests.Backend;

namespace Korvu.Game.Tests.Startup;

public class GameStartTests
{
    [Fact]
    public void Game_start_loads_the_settings()
    {
        using var server = new TemporaryServer();
        using var game = new HeadlessGame(server);
        Assert.Same(game.World.Find<SettingsManager>(), SettingsManager.Instance);
        Assert.Equal(40, SettingsManager.Instance.GameInteractionSettings.MaxNumCardsInDeck);
    }

    [Fact]
    public void First_start_signs_in_a_new_player_and_loads_the_cards_and_opens_Korvu_creation()
    {
        using var server = new TemporaryServer();
        using var game = new HeadlessGame(server);
        game.PlayUntil(() => GameFSM.FSM.CurrentStatePath == "Hub.KavomariCreation");
        Assert.True(ServerService.UserSignedIn);
        Assert.NotEmpty(ServerService.User.UserContentTitleData.playfabCatalogCardDataList);
    }
}
