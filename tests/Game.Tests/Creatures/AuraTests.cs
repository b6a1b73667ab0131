/*
 * Checks that two CreatureGlow components on one model hand over its glow correctly when their
 * active times overlap.
 */
using Korvu.Game.Creatures;

namespace Korvu.Game.Tests.Creatures;

public sealed class AuraTests
{
    [Fact]
    public void An_aura_that_ends_does_not_remove_the_one_that_replaced_it()
    {
        using var world = new World();
        var model = new SceneObject("Model");
        var fur = model.Add<MeshRenderer>();
        var (option, chosen) = (Light(Color.White), Light(Color.Ink));
        option.SetActive(true);
        Assert.Equal(Color.White, fur.Glow);
        chosen.SetActive(true);
        // The older light ends while the newer one is active, so Ink must stay.
        option.SetActive(false);
        Assert.Equal(Color.Ink, fur.Glow);
        chosen.SetActive(false);
        Assert.Null(fur.Glow);

        SceneObject Light(Color color)
        {
            // Created inactive, so that Model and Color are set before the light first becomes
            // active.
            var light = new SceneObject("Light", active: false);
            light.Add<CreatureGlow>(aura => (aura.Model, aura.Color) = (model, color));
            return light;
        }
    }
}
