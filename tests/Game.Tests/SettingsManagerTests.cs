/*
 * Checks that SettingsManager passes its frame rate on to the screen and that it moves to the
 * persistent scene as the shared instance.
 */
using Korvu.Game.Battle.Match;

namespace Korvu.Game.Tests;

public class SettingsManagerTests
{
    [Fact]
    public void The_frame_rate_comes_from_the_settings()
    {
        using var world = new World();
        new SceneObject("Settings")
            .Add<SettingsManager>(manager => manager.GameSettings = new() { TargetFrameRate = 30 });
        Assert.Equal(30, world.Screen.TargetFrameRate);
    }

    [Fact]
    public void The_settings_stay_available_in_every_scene()
    {
        using var world = new World();
        var settingsManager = new SceneObject("Settings").Add<SettingsManager>();
        Assert.Same(settingsManager, SettingsManager.Instance);
        Assert.Same(world.PersistentScene, settingsManager.Object.Scene);
    }
}
