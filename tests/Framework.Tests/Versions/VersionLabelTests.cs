/*
 * Checks that a version label fills in its own text: each test puts the version component on the
 * scene object that holds a text component, runs one frame and only then reads the text that the
 * component has written.
 */
using Korvu.Engine.Scenes;
using Korvu.Engine.Text;

namespace Korvu.Framework.Tests.Versions;

public class VersionLabelTests
{
    [Fact]
    public void Game_version_label_shows_the_version_of_the_game()
    {
        using var world = new World();
        var label = new SceneObject("game").Add<TextMesh>();
        label.Object.Add<Quorvell.VersionNumber>();
        world.RunFrame(0.1f);
        Assert.Equal("v1.2.5", label.Text);
    }

    [Fact]
    public void Source_version_label_shows_the_version_and_commit_of_the_source_code()
    {
        using var world = new World();
        var label = new SceneObject("source").Add<PlainText>();
        label.Object.Add<VersionNumber_Display>();
        world.RunFrame(0.1f);
        // The commit is optional, because the test host may have none.
        Assert.Matches("^v1\\.1\\s+([0-9a-f]{40})?$", label.Text);
    }
}
