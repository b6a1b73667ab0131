using Korvu.Engine.Rendering;
using Korvu.Engine.Scenes;

namespace Korvu.Engine.Tests;

[Collection("Drawing")]
public sealed class TexturesTests
{
    [Fact]
    public void A_texture_is_freed_when_no_object_holds_it_any_more()
    {
        using var world = new World();
        // Other tests may have left unused textures.
        Textures.UnloadUnused();
        var (neverHeld, held, released, heldByDestroyed) =
            (CreateTexture(), CreateTexture(), CreateTexture(), CreateTexture());
        var holder = new SceneObject("holder");
        var destroyedHolder = new SceneObject("destroyed holder");
        held.Hold(holder);
        // An object that holds a texture twice only needs to release it once.
        released.Hold(holder);
        released.Hold(holder);
        released.Release(holder);
        heldByDestroyed.Hold(destroyedHolder);
        destroyedHolder.DestroyNow();

        Assert.Equal(2, Textures.UnloadUnused());
        Assert.Equal((true, true, false, false),
            (neverHeld.IsDrawable, held.IsDrawable, released.IsDrawable, heldByDestroyed.IsDrawable));
        neverHeld.Dispose();
        held.Dispose();

        static Texture CreateTexture()
        {
            var texture = new Texture("picture", 1, 1);
            texture.SetPixels([1, 2, 3, 4]);
            return texture;
        }
    }
}
