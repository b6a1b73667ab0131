using Korvu.Engine.Effects;

namespace Korvu.FX;

/// <summary>All effects of a match.</summary>
static partial class FXTemplates
{
    public static List<FXPool> Pools { get; } = [.. AttackEffects(), .. KeywordEffects(),
        .. AbilityEffects(), .. DisappearanceEffects(),
        .. Projectiles(), .. PowerEffects()];

    /// <summary>Dust under a fighter that lands on the table.</summary>
    public static void LandingDust(ParticleSystem dust)
    {
        FXLayers.Smoke(9, 2.2f, 0.4f, ["#FFF4DC", "#E8D5C0"], 0.45f)(dust);
        dust.EndAction = ParticleEndAction.Deactivate;
    }

    /// <summary>An effect that ends when all of its layers have ended.</summary>
    static FXPool Once(string name, params Action<ParticleSystem>[] layers) =>
        CreatePool(name, ParticleEndAction.Deactivate, layers);

    /// <summary>An effect that stays until it is deactivated. The pool has enough copies for all fighters.</summary>
    static FXPool Lasting(string name, params Action<ParticleSystem>[] layers) =>
        CreatePool(name, ParticleEndAction.None, layers, poolSize: 60);

    static FXPool CreatePool(string name, ParticleEndAction endAction, Action<ParticleSystem>[] layers,
        int poolSize = 10) =>
        new(new Template(name, root =>
        {
            foreach (var layer in layers)
                new SceneObject("Layer", root).Add(layer);
            // This invisible particle system ends when all layers have ended.
            root.Add<ParticleSystem>(parent =>
                (parent.Duration, parent.EndAction, parent.Bursts, parent.Size, parent.Lifetime) =
                (0.05f, endAction, [new(0, 1)], 0, 0.05f));
        }), poolSize);
}
