/*
 * Switches two glows of the same model on and off in overlapping order and reads the resulting
 * Glow of its renderer.
 */
using Korvu.Game.Creatures;

namespace Korvu.Game.Tests.Creatures;

public sealed class CreatureGlowTests
{
    [Fact]
    public void A_glow_that_ends_does_not_remove_the_glow_that_replaced_it()
    {
        using var world = new World();
        var model = new SceneObject("Model");
        var fur = model.Add<MeshRenderer>();
        var (whiteGlow, inkGlow) = (CreateGlow(Color.White), CreateGlow(Color.Ink));
        whiteGlow.SetActive(true);
        Assert.Equal(Color.White, fur.Glow);
        inkGlow.SetActive(true);
        // White was replaced already, so its end must leave the ink glow alone.
        whiteGlow.SetActive(false);
        Assert.Equal(Color.Ink, fur.Glow);
        inkGlow.SetActive(false);
        // With the last glow gone, the renderer must return to null and not to white.
        Assert.Null(fur.Glow);

        SceneObject CreateGlow(Color color)
        {
            var glowObject = new SceneObject("Light", active: false);
            glowObject.Add<CreatureGlow>(glow => (glow.Model, glow.Color) = (model, color));
            return glowObject;
        }
    }
}
