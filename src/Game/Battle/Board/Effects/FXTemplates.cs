using Korvu.Engine.Effects;

namespace Korvu.FX;

/// <summary>The visual effects of a match.</summary>
static partial class FXTemplates
{
    public static List<FXPool> Pools { get; } = [.. AttackEffects(), .. KeywordEffects(),
        .. AbilityEffects(), .. DisappearanceEffects(),
        .. Projectiles(), .. PowerEffects()];

    public static void LandingDust(ParticleSystem dust)
    {
        FXLayers.Smoke(count: 9, speed: 2.2f, size: 0.4f, ["#FFF4DC", "#E8D5C0"], seconds: 0.45f)(dust);
        dust.EndAction = ParticleEndAction.Deactivate;
    }

    static FXPool Once(string name, params Action<ParticleSystem>[] layers) =>
        CreatePool(name, ParticleEndAction.Deactivate, layers);

    // The pool is large, because all fighters can have the effect at the same time.
    static FXPool Lasting(string name, params Action<ParticleSystem>[] layers) =>
        CreatePool(name, ParticleEndAction.None, layers, poolSize: 60);

    static FXPool CreatePool(string name, ParticleEndAction endAction, Action<ParticleSystem>[] layers,
        int poolSize = 10) =>
        new(new Template(name, root =>
        {
            foreach (var layer in layers)
                new SceneObject("Layer", root).Add(layer);
            // This invisible particle system ends the whole effect: its end action runs only after all its children
            // have ended.
            root.Add<ParticleSystem>(particles =>
                (particles.Duration, particles.EndAction, particles.Bursts, particles.Size, particles.Lifetime) =
                (0.05f, endAction, [new(0, 1)], 0, 0.05f));
        }), poolSize);
}
