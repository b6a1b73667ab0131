using Korvu.Game.Battle.Match;

namespace Korvu.Game.Tests;

public class SettingsManagerTests
{
    [Fact]
    public void The_settings_survive_the_scene_that_loaded_them()
    {
        using var world = new World();
        var settings = new SceneObject("Settings")
            .Add<SettingsManager>(manager => manager.GameSettings = new() { TargetFrameRate = 30 });

        Assert.Same(settings, SettingsManager.Instance);
        Assert.Equal(30, world.Screen.TargetFrameRate);
        Assert.Same(world.PersistentScene, settings.Object.Scene);
    }
}
