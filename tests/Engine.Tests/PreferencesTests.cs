/*
 * Checks that preferences reach their file in time, are not read as another type and survive a
 * damaged file. Each test writes through a World's Preferences and reads back with a second
 * Preferences or World on the same path. The file lies in a temporary folder made for that test
 * alone.
 */
using Korvu.Engine.Scenes;
using Korvu.Engine.Storage;

namespace Korvu.Engine.Tests;

public sealed class PreferencesTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("korvu").FullName;

    string PreferencesFile => Path.Combine(folder, "preferences.json");

    /// <summary>
    /// Runs after the test body, whose using statements have disposed the worlds by then, so a save
    /// on disposal still finds the folder.
    /// </summary>
    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Changes_are_saved_within_a_second()
    {
        using var world = new World(PreferencesFile);
        world.Preferences.SetInt("count", 3);
        world.Preferences.SetFloat("volume", 1);
        world.Preferences.SetString("name", "Torvik");
        world.RunFrame(realSeconds: 1);

        // The first world is still open here, so the values must come from the save during
        // RunFrame and not from one on disposal.
        var savedPreferences = new Preferences(world.Clock, PreferencesFile);
        Assert.Equal(3, savedPreferences.GetInt("count"));
        Assert.Equal(1f, savedPreferences.GetFloat("volume"));
        Assert.Equal("Torvik", savedPreferences.GetString("name"));
    }

    [Fact]
    public void A_saved_text_is_not_read_as_a_number()
    {
        using var world = new World(PreferencesFile);
        world.Preferences.SetString("name", "Torvik");
        world.RunFrame(realSeconds: 1);

        var savedPreferences = new Preferences(world.Clock, PreferencesFile);
        Assert.Equal(-1, savedPreferences.GetInt("name", fallback: -1));
    }

    [Theory]
    [InlineData("rubbish")]
    [InlineData("[1,2]")]
    [InlineData("")]
    [InlineData("{\"count\":3,\"count\":4}")]
    public void If_the_file_is_damaged_its_previous_version_is_loaded(string damagedText)
    {
        // Two saves are needed: Save writes 1 and disposal writes 2, which makes 1 the previous
        // version.
        using (var world = new World(PreferencesFile))
        {
            world.Preferences.SetInt("count", 1);
            world.Preferences.Save();
            // This value is saved when the world is disposed.
            world.Preferences.SetInt("count", 2);
        }
        System.IO.File.WriteAllText(PreferencesFile, damagedText);

        using var restartedWorld = new World(PreferencesFile);
        Assert.Equal(1, restartedWorld.Preferences.GetInt("count"));
    }
}
