/*
 * Checks that unloading removes the content of textures whose holders are gone, and spares both
 * held textures and those that nobody has held yet. Unused textures are tracked globally, so the
 * test clears leftovers first and shares a collection with the drawing tests, which keeps them
 * from running at the same time and changing the count.
 */
using Korvu.Engine.Rendering;
using Korvu.Engine.Scenes;

namespace Korvu.Engine.Tests;

[Collection("Drawing")]
public sealed class TexturesTests
{
    [Fact]
    public void A_texture_is_unloaded_after_its_last_holder_releases_it_or_is_destroyed()
    {
        using var world = new World();
        // Other tests may have left unused textures.
        Textures.UnloadUnused();
        var (neverHeld, held, released, heldByDestroyedObject) =
            (CreateTexture(), CreateTexture(), CreateTexture(), CreateTexture());
        var holder = new SceneObject("holder");
        var destroyedHolder = new SceneObject("destroyed holder");
        held.Hold(holder);
        // Holding twice and releasing once must leave no hold: holds by the same object are not
        // counted.
        released.Hold(holder);
        released.Hold(holder);
        released.Release(holder);
        heldByDestroyedObject.Hold(destroyedHolder);
        destroyedHolder.DestroyNow();

        var unloadedCount = Textures.UnloadUnused();
        // The two are the released texture and the one whose holder was destroyed.
        Assert.Equal(2, unloadedCount);
        Assert.Equal((true, true, false, false),
            (neverHeld.HasContent, held.HasContent, released.HasContent, heldByDestroyedObject.HasContent));
        // These two survived the unloading, so the test frees them itself.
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
