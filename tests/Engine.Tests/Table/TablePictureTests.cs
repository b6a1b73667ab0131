/*
 * Steps a window over the table scene twice and saves what it drew as a picture beside the test
 * binaries; it makes no assertion about the image itself.
 */
using Korvu.Engine.Rendering;
using Korvu.Engine.Scenes;

namespace Korvu.Engine.Tests.Table;

[Collection("Drawing")]
public sealed class TablePictureTests
{
    [Fact]
    public void A_match_on_the_table()
    {
        using var world = new World();
        using var window = new GameWindow(world);
        _ = new TableScene();
        window.Step(0.1f);
        window.Step(0.1f);
        window.Save(Path.Combine(AppContext.BaseDirectory, "pictures", "table.png"));
    }
}
