using Korvu.Engine.Scenes;
using Korvu.Engine.Text;

namespace Korvu.Framework.Tests.Versions;

public class VersionLabelTests
{
    [Fact]
    public void Labels_show_the_versions_of_the_game_and_its_source_code()
    {
        using var world = new World();
        var gameLabel = new SceneObject("game").Add<TextMesh>();
        gameLabel.Object.Add<Quorvell.VersionNumber>();
        var sourceLabel = new SceneObject("source").Add<PlainText>();
        sourceLabel.Object.Add<VersionNumber_Display>();
        world.RunFrame(0.1f);
        Assert.Equal("v1.2.5", gameLabel.Text);
        Assert.Matches("^v1\\.1\\s+([0-9a-f]{40})?$", sourceLabel.Text);
    }
}
