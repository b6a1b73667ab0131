/*
 * Opens the first scene in an empty world and plays frames until the framework is initialised,
 * then checks the game's state and settings.
 */
using Korvu.Engine.Scenes;
using Korvu.Game.Battle.Match;
using Korvu.Game.Startup;
using Korvu.Utilities;
using Quorvell.GameFramework;

namespace Korvu.Game.Tests.Startup;

public class StartTests
{
    [Fact]
    public void The_game_starts_with_all_its_services()
    {
        using var world = new World();
        InitScene.Open(world);
        // At most 600 frames of 1/60 s, which is 10 seconds of game time.
        for (var frame = 0; frame < 600 && !GameFrameworkBootstrapper.FrameworkInitialised; frame++)
            world.Step(1 / 60f);
        // Checked first, so that a failed start shows its own message.
        Assert.Null(FullScreenError.CurrentMessage);
        Assert.True(GameFrameworkBootstrapper.FrameworkInitialised);
        Assert.StartsWith("Loading.", GameFSM.FSM.CurrentStatePath);
        Assert.Same(world.Find<SettingsManager>(), SettingsManager.Instance);
        Assert.Equal(40, SettingsManager.Instance.GameInteractionSettings.MaxNumCardsInDeck);
    }
}
