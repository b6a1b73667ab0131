/*
 * Checks that two glows on the same renderer, each switched by activating its own light object, do
 * not clear each other's colour.
 */
using Korvu.Game.Creatures;

namespace Korvu.Game.Tests.Creatures;

public sealed class KorvuGlowTests
{
    [Fact]
    public void A_glow_that_ends_does_not_remove_the_glow_that_replaced_it()
    {
        using var world = new World();
        var model = new SceneObject("Model");
        var renderer = model.Add<MeshRenderer>();
        var (whiteGlow, inkGlow) = (CreateGlow(Color.White), CreateGlow(Color.Ink));

        whiteGlow.SetActive(true);
        Assert.Equal(Color.White, renderer.GlowColor);

        inkGlow.SetActive(true);
        whiteGlow.SetActive(false);
        Assert.Equal(Color.Ink, renderer.GlowColor);

        inkGlow.SetActive(false);
        Assert.Null(renderer.GlowColor);

        SceneObject CreateGlow(Color color)
        {
            var glowObject = new SceneObject("Light", active: false);
            // Added while the object is inactive, so target and colour are set before the glow is
            // first switched on.
            glowObject.Add<KorvuGlow>(glow => (glow.GlowingObject, glow.Color) = (model, color));
            return glowObject;
        }
    }
}
