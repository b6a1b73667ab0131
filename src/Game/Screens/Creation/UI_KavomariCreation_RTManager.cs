/*
 * Stages the reveal of a new Korvu: the template sets up the model, its shadow, a camera that
 * films them into Picture, and the star effects. ResetModel starts over with a dark model,
 * AddTrait builds one look at a time, and BuildWithoutSilouette finally shows the true colours.
 * The effects wait on inactive objects until a Play method restarts them. Only PlayUnlockEffect is
 * a routine that also waits for its effect to end.
 */
using Korvu.Engine.Effects;
using Korvu.Game.Creatures;

namespace Korvu.Game.Screens.Creation;

/// <summary>Draws the player's new Korvu into a texture, at first only as a silhouette.</summary>
public sealed class UI_KavomariCreation_RTManager : Component
{
    /// <summary>Far from everything else, so that no other camera shows the Korvu.</summary>
    public static readonly Vector3 WorldPosition = new(0, -700, 0);

    /// <summary>
    /// The edge term gives the dark body a violet rim. Where the surface faces the eye, the dot
    /// product is 1 and the edge is clamped from -0.7 to 0; at 0.3 it is 0.49, and at 0 it reaches
    /// 1.
    /// </summary>
    static readonly Material blackSilouetteMaterial = new("Silhouette", new Shader("Newcomer", """
        vec4 shade() {
            // A little of the original colours makes the parts distinguishable.
            vec3 dark = vec3(0.10, 0.06, 0.24) + surface().rgb * vec3(0.05, 0.04, 0.08);
            float edge = clamp(1.0 - dot(normalize(normal), normalize(towardsEye)) * 1.7, 0.0, 1.0);
            return vec4(dark + edge * vec3(0.42, 0.26, 0.72), 1.0) * tint.a;
        }
        """)) { OutlineWidth = 0.016f };

    /// <summary>
    /// Filled once by the template and searched by rarity in PlayUnlockEffect.
    /// </summary>
    readonly List<RarityParticle> rarityEffects = [];
    KorvuController korvuController = null!;
    /// <summary>
    /// ShowSilhouette skips this renderer, so the ground shadow keeps its own material.
    /// </summary>
    MeshRenderer shadowRenderer = null!;
    ParticleSystem evolveParticle = null!, evolveProcessParticle = null!;

    public RenderTexture Picture { get; } = new("Newcomer", 1000, 1000) { UsesCanvasUnits = true, HasMipmaps = false };

    public static Template Template { get; } = new("Newcomer", root =>
    {
        const int layer = (int)KorvuLayerMasks.KorvuRender;
        var korvu = KorvuModel.CreateTemplate(KorvuAreas.Armory, KorvuLayerMasks.KorvuRender)
            .Instantiate<KorvuController>(root);
        (korvu.Object.LocalPosition, korvu.Object.LocalAngles, korvu.Object.LocalScale) =
            (new(0, 0.08f, 0), new(0, 180 + 6, 0), new(0.85f));
        var camera = new SceneObject("Camera", root)
        {
            LocalPosition = new(0, 1.66f, -7.9f), LocalAngles = new(5.2f, 0, 0),
        }.Add<Camera>();
        (camera.FieldOfView, camera.LayerMask, camera.TopColor, camera.BottomColor) =
            (27.86f, 1u << layer, Color.Clear, Color.Clear);
        // ShadowAreaCenter is a world position, unlike the local positions nearby. The root
        // therefore has to stand at WorldPosition, or the shadow area misses the Korvu.
        camera.Lighting = new()
        {
            ShadeColor = new(0.62f, 0.56f, 0.74f), RimColor = new(0.5f, 0.6f, 0.3f),
            TowardsLight = Vector3.Normalize(new(-0.6f, 0.75f, -0.4f)),
            ShadowAreaCenter = WorldPosition + new Vector3(0, 0.8f, 0), ShadowAreaRadius = 2.6f,
        };
        root.Add<UI_KavomariCreation_RTManager>(manager =>
        {
            manager.korvuController = korvu;
            manager.shadowRenderer = new SceneObject("Shadow", root)
            {
                LocalPosition = new(0.18f, 0.09f, -0.05f), LocalScale = new(1.9f, 1, 1), Layer = layer,
            }
                .Add<MeshRenderer>(
                    static shadow => (shadow.Mesh, shadow.Material) =
                        (Shapes.HorizontalPlane(), KorvuMaterials.GroundShadow));
            camera.Target = manager.Picture;
            manager.Picture.Hold(manager);
            // The seconds are used twice: as the longest lifetime of a star and as the time
            // PlayUnlockEffect waits. Legendary has 46 stars that live 0.75 to 1.5 seconds, and
            // its routine waits 1.5 seconds.
            foreach (var (rarity, count, seconds) in (ReadOnlySpan<(KorvuRarityEnum, int, float)>)
                [(KorvuRarityEnum.Common, 10, 0.8f), (KorvuRarityEnum.Rare, 18, 1), (KorvuRarityEnum.Epic, 30, 1.2f),
                    (KorvuRarityEnum.Legendary, 46, 1.5f)])
                manager.rarityEffects.Add(new(rarity,
                    AddStars(rarity.ToString(), count, seconds, [RarityStyle.GetColor(rarity), Color.White]), seconds));
            manager.evolveParticle =
                AddStars("Evolve", count: 60, seconds: 1.8f,
                    [Color.Parse("#FFE27A"), Color.White, Color.Parse("#B8F08A")]);
            manager.evolveProcessParticle = AddStars("Process", count: 14, seconds: 1, [Color.White]);
        });

        // The new object is inactive, so the stars appear only once Restart activates it. All
        // effects share the position in front of the Korvu and differ in count, duration and
        // colours.
        ParticleSystem AddStars(string name, int count, float seconds, Color[] colors) =>
            new SceneObject(name, root, active: false) { LocalPosition = new(0, 1.3f, -0.9f), Layer = layer }
                .Add<ParticleSystem>(stars =>
                {
                    (stars.Bursts, stars.Lifetime, stars.Speed, stars.Drag) =
                        ([new(0, count)], (seconds * 0.5f, seconds), (2.2f, 4.6f), 2.4f);
                    (stars.Size, stars.Spin, stars.Angle, stars.Acceleration) =
                        ((0.08f, 0.3f), (-160, 160), (0, 90), new(0, -1.4f, 0));
                    (stars.EmissionShape, stars.Pictures, stars.Colors, stars.Glow) =
                        (EmissionShapes.Shell(0.5f), [ParticlePictures.Star, ParticlePictures.Glow], colors, 0.5f);
                });
    });

    public void ResetModel()
    {
        // The clean-up comes first, so that the silhouette covers whatever parts the model has
        // afterwards.
        korvuController.KorvuBuilderManager.CleanUp();
        SetAllToSilouette();
    }

    /// <summary>Must be called again after a trait is added.</summary>
    public void SetAllToSilouette() => ShowSilhouette(korvuController.Object);

    public void AddTrait(Korvu_LocalData look, string category) =>
        korvuController.KorvuBuilderManager.BuildKorvuIndividually(look, category);

    /// <summary>
    /// ShowSilhouette overwrites materials without remembering them, so the model has to be rebuilt
    /// to get its colours back.
    /// </summary>
    public void BuildWithoutSilouette() => korvuController.KorvuBuilderManager.RebuildKorvu();

    public void Play(KorvuAnimationType animation) =>
        korvuController.korvuAnimationController.PlayAnimation(animation, subState: 0, uniqueSubState: true);

    public void PlayEvolveEffect() => Restart(evolveParticle);

    public void PlayEvolveProcessEffect() => Restart(evolveProcessParticle);

    /// <summary>
    /// Has to be run as a routine, since nothing plays until it is stepped. A rarity without an
    /// effect ends it at once, without a wait.
    /// </summary>
    public IEnumerator PlayUnlockEffect(KorvuRarityEnum rarity)
    {
        if (rarityEffects.Find(effect => effect.rarity == rarity) is not { } rarityEffect)
            yield break;
        Restart(rarityEffect.particleEffect);
        yield return Wait.Seconds(rarityEffect.playbackTime);
    }

    protected override void OnDestroy() => Picture.Dispose();

    static void Restart(ParticleSystem effect)
    {
        // Activating an object that is already active changes nothing, so it is switched off
        // first. This way an effect that is still on starts again.
        effect.Object.SetActive(false);
        effect.Object.SetActive(true);
    }

    /// <summary>
    /// Walks down the whole tree below the given object, because the model consists of nested
    /// parts. Renderers without a mesh are left alone, and all others share one material, so
    /// changing that material affects every part.
    /// </summary>
    void ShowSilhouette(SceneObject part)
    {
        if (part.Get<MeshRenderer>() is { Mesh: not null } renderer && renderer != shadowRenderer)
            renderer.Material = blackSilouetteMaterial;
        foreach (var child in part.Children)
            ShowSilhouette(child);
    }
}
