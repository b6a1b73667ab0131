using Korvu.Engine.Rendering;
using Korvu.Engine.Scenes;

namespace Korvu.Engine.Tests;

[Collection("Drawing")]
public sealed class TexturesTests
{
    [Fact]
    public void A_file_is_unloaded_when_nobody_uses_it_any_more()
    {
        using var world = new World();
        Textures.UnloadUnused();
        var (unshown, shown, released, orphaned) = (Make(), Make(), Make(), Make());
        var holder = new SceneObject("holder");
        var passing = new SceneObject("passing");
        shown.Hold(holder);
        released.Hold(holder);
        released.Hold(holder);
        released.Release(holder);
        orphaned.Hold(passing);
        passing.DestroyNow();

        Assert.Equal(2, Textures.UnloadUnused());
        Assert.Equal((true, true, false, false), (unshown.Exists, shown.Exists, released.Exists, orphaned.Exists));
        unshown.Dispose();
        shown.Dispose();

        static Texture Make()
        {
            var texture = new Texture("picture", 1, 1);
            texture.SetPixels([1, 2, 3, 4]);
            return texture;
        }
    }
}
