using Korvu.Engine.Effects;

namespace Korvu.FX;

/// <summary>Every effect of a match, by the name that the rules and the screen ask for. Each tells at a glance what has happened.</summary>
static partial class FXTemplates
{
    public static List<FXPool> Pools { get; } = [.. Strikes(), .. Keywords(), .. Triggers(), .. CardEffects(), .. Missiles(), .. Powers()];

    /// <summary>What a fighter raises when it first stands on the table.</summary>
    public static void LandingDust(ParticleSystem dust)
    {
        FXLayers.Smoke(9, 2.2f, 0.4f, ["#FFF4DC", "#E8D5C0"], 0.45f)(dust);
        dust.AtEnd = ParticleEnd.SwitchOff;
    }

    /// <summary>One that ends by itself as soon as its last layer has.</summary>
    static FXPool Once(string name, params Action<ParticleSystem>[] layers) => Make(name, ParticleEnd.SwitchOff, layers);

    /// <summary>One that stays until somebody switches it off. There are enough of them that no fighter loses his to a later one.</summary>
    static FXPool Lasting(string name, params Action<ParticleSystem>[] layers) => Make(name, ParticleEnd.Stay, layers, poolSize: 60);

    static FXPool Make(string name, ParticleEnd end, Action<ParticleSystem>[] layers, int poolSize = 10) => new(new Template(name, root =>
    {
        foreach (var layer in layers)
            new SceneObject("Layer", root).Add(layer);
        // It sends out nothing itself, but is over when all below it are.
        root.Add<ParticleSystem>(whole => (whole.Duration, whole.AtEnd, whole.Bursts, whole.Size, whole.Lifetime) = (0.05f, end, [new(0, 1)], 0, 0.05f));
    }), poolSize);
}
