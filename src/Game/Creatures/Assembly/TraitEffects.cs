/*
 * Maps a trait's name to a function that adds one effect component to the trait's root object.
 * Golden swaps the body's material; the others go through AddParticles, which builds the particle
 * objects and a controller that shows them by chance while the Korvu is idle. The Configure
 * methods only set the look of a particle system. TraitTemplates calls AddTo and puts the result
 * among the trait's elements, so that it is set up and cleaned up with them.
 */
using Korvu.Engine.Effects;

namespace Korvu.Game.Creatures.Assembly;

/// <summary>The effects of the rarest traits, such as smoke and glitter.</summary>
static class TraitEffects
{
    /// <summary>
    /// The particle data of all effects share this one list, so a change to it through one trait
    /// would affect the others.
    /// </summary>
    static readonly List<KorvuAreas> AllowedAreas = [KorvuAreas.MainMenu, KorvuAreas.PreBattle,
        KorvuAreas.InGame, KorvuAreas.PostBattle];

    static readonly Dictionary<string, Func<SceneObject, KorvuTraitBuilderBase>> EffectsByTrait = new()
    {
        ["Golden"] = static root =>
            root.Add<KorvuTraitBuilder_MaterialSwap>(static swap =>
                swap.allKorvuMaterialSwaps = [new(KorvuRenders.Body, KorvuMaterials.Gold)]),
        ["DragonBreath"] = static root =>
            AddParticles(root, chancePerSecond: 1, offset: new(-0.5f, 0.1f, 0.3f), ConfigureSmoke, KorvuBones.Mouth),
        ["Ember"] = static root =>
            AddParticles(root, chancePerSecond: 0.6f, offset: new(0, 0.1f, 0.4f), ConfigureSparks,
                KorvuBones.LeftEye, KorvuBones.RightEye),
        ["WizardRobe"] = static root =>
            AddParticles(root, chancePerSecond: 0.7f, offset: new(0, 0, 0.15f), ConfigureGlitter,
                KorvuBones.LeftPaw, KorvuBones.RightPaw),
    };

    /// <summary>
    /// Null means that the trait has no effect. Only the name counts, so traits of the same name in
    /// two categories would both get it.
    /// </summary>
    public static KorvuTraitBuilderBase? AddTo(SceneObject trait, string traitName) =>
        EffectsByTrait.GetValueOrDefault(traitName)?.Invoke(trait);

    static KorvuTraitBuilder_ParticleController AddParticles(SceneObject root, float chancePerSecond, Vector3 offset,
        Action<ParticleSystem> configure, params ReadOnlySpan<KorvuBones> bones)
    {
        // A single data set holds all bones, so both eyes or both paws start and stop together.
        var data = new ParticleTraitData
        {
            animationData =
            [
                new()
                {
                    allAllowedAreas = AllowedAreas, animationActivation = KorvuAnimationType.Idle,
                    activeChance = chancePerSecond, activeDuration = new(1.5f, 3),
                },
            ],
        };
        foreach (var bone in bones)
        {
            var holder = new SceneObject($"{bone}", root);
            // The offset belongs to a child, because the controller's Setup resets the position
            // and rotation of the holder when it moves it to the bone.
            new SceneObject("Particles", holder) { LocalPosition = offset }.Add(configure);
            data.boneData.Add(new(bone, holder));
        }
        return root.Add<KorvuTraitBuilder_ParticleController>(controller => controller.allParticleData = [data]);
    }

    /// <summary>
    /// The puffs grow from 0.4 to 1.3 on the size curve and stay opaque for 60% of their life
    /// before they fade. Six per second, living 0.8 to 1.3 seconds, make about five to eight at a
    /// time.
    /// </summary>
    static void ConfigureSmoke(ParticleSystem smoke)
    {
        (smoke.Loops, smoke.ParticlesPerSecond, smoke.Pictures, smoke.Colors) =
            (true, 6, [Dust.Cloud], [Color.Parse("#A08CB0"), Color.Parse("#D8CCDC")]);
        (smoke.EmissionShape, smoke.Speed, smoke.Acceleration) = (EmissionShapes.Ball(0.05f), 0.1f, new(0, 0.9f, 0));
        (smoke.Lifetime, smoke.Size, smoke.Spin) = (new(0.8f, 1.3f), new(0.24f, 0.4f), new(-50, 50));
        (smoke.SizeOverLife, smoke.ColorOverLife) =
            (new([(0, 0.4f), (1, 1.3f)]), new((0, Color.White), (0.6f, Color.White), (1, Color.Clear)));
    }

    /// <summary>
    /// Sparks have no colour curve; they vanish by shrinking to zero at the end of their life.
    /// </summary>
    static void ConfigureSparks(ParticleSystem sparks)
    {
        (sparks.Loops, sparks.ParticlesPerSecond, sparks.Pictures, sparks.Colors) =
            (true, 7, [ParticlePictures.Dot], [Color.Parse("#FFD84A"), Color.Parse("#FF7A2E")]);
        (sparks.EmissionShape, sparks.Speed, sparks.Acceleration, sparks.SwaySpeed) =
            (EmissionShapes.Ball(0.12f), 0.15f, new(0, 0.8f, 0), 0.3f);
        (sparks.Lifetime, sparks.Size, sparks.SizeOverLife) =
            (new(0.6f, 1.1f), new(0.07f, 0.14f), new([(0, 1), (1, 0)]));
    }

    /// <summary>
    /// The size curve starts and ends at zero with its peak at 30% of the life, so stars neither
    /// pop up nor cut off. The Y acceleration is negative, opposite to that of smoke and sparks.
    /// </summary>
    static void ConfigureGlitter(ParticleSystem glitter)
    {
        (glitter.Loops, glitter.ParticlesPerSecond, glitter.Pictures, glitter.Colors) =
            (true, 7, [ParticlePictures.Star], [Color.Parse("#FFE27A"), Color.Parse("#BFE8FF"), Color.White]);
        (glitter.EmissionShape, glitter.Speed, glitter.Acceleration, glitter.Spin) =
            (EmissionShapes.Ball(0.16f), 0.25f, new(0, -0.5f, 0), new(-200, 200));
        (glitter.Lifetime, glitter.Size, glitter.SizeOverLife) =
            (new(0.5f, 0.9f), new(0.14f, 0.3f), new([(0, 0), (0.3f, 1), (1, 0)]));
    }
}
