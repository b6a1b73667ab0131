using Korvu.Game.Battle.Match;
using Korvu.Game.Tests.Backend;

namespace Korvu.Game.Tests.Startup;

public class GameStartTests
{
    [Fact]
    public void The_first_start_signs_in_a_new_player_and_opens_creature_creation()
    {
        using var game = new HeadlessGame();
        game.PlayUntil(() => GameFSM.FSM.CurrentStatePath == "Hub.KavomariCreation");
        Assert.Same(game.World.Find<SettingsManager>(), SettingsManager.Instance);
        Assert.Equal(40, SettingsManager.Instance.GameInteractionSettings.MaxNumCardsInDeck);
        Assert.True(ServerService.UserSignedIn);
        Assert.NotEmpty(ServerService.User.UserContentTitleData.playfabCatalogCardDataList);
    }
}
