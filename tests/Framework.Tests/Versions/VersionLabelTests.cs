using Korvu.Engine.Scenes;
using Korvu.Engine.Text;

namespace Korvu.Framework.Tests.Versions;

public class VersionLabelTests
{
    [Fact]
    public void Labels_show_the_versions_of_the_game_and_its_source_code()
    {
        using var world = new World();
        var game = new SceneObject("game").Add<TextMesh>();
        game.Object.Add<Quorvell.VersionNumber>();
        var source = new SceneObject("source").Add<PlainText>();
        source.Object.Add<VersionNumber_Display>();
        world.Step(0.1f);
        Assert.Equal("v1.2.5", game.Text);
        Assert.Matches("^v1\\.1\\s+([0-9a-f]{40})?$", source.Text);
    }
}
