using Korvu.Game.Backend;
using Korvu.Game.Screens.Status;
using Korvu.Records.Backend;
using Quorvell.GameFramework;
using Quorvell.UIPanels;

namespace Korvu.Game.Tests.Backend;

/// <summary>A player closes the game in the middle of a match.</summary>
public sealed class LeftMatchTests : IDisposable
{
    readonly PrivateServer server = new();
    readonly string device = Directory.CreateTempSubdirectory("korvu-device-").FullName;

    public void Dispose()
    {
        server.Dispose();
        Directory.Delete(device, recursive: true);
    }

    [Fact]
    public void When_he_comes_back_the_game_knows_what_that_has_cost_him()
    {
        using (var game = new HeadlessGame(server, device, hasCreature: true))
        {
            game.EnterMenu();
            game.Play(ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.SetGameStartTime, false));
        }

        using (var game = new HeadlessGame(server, device))
        {
            game.PlayUntil(() => Service.Get<UIPanelService>().GetPanel<PNL_AppInterruptionsPopup>().Object.IsActive, hurry: 5);
            Assert.Equal(1, ServerService.User.UserPlayerData.userCoreData.playerStatsData.gamesPlayed);
            Assert.Equal(game.Play(PlayerPicture.OfServer()), PlayerPicture.OfGame());
        }
    }
}
