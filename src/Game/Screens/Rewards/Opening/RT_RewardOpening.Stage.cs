/*
 * Builds the 3D scene in which a chest or a card pack lands, shakes and bursts open, and which a
 * camera draws into the texture that the panel shows. All chests and packs are created up front
 * under two parents, and each parent has a timeline that moves it as a whole. Both timelines come
 * from CreateTimeline and share the shadow, glow, rays, flash, dust and camera, so only one may
 * play at a time. Each resets the glow and the flash at time 0, which lets the scene be used
 * again.
 */
using Korvu.Engine.Effects;
using Korvu.Engine.Timelines;
using Korvu.Engine.Tweens;
using Korvu.Game.Audio;
using Korvu.Game.Creatures;
using Korvu.Game.Screens.Packs;
using Korvu.Utilities;
using SkiaSharp;

namespace Korvu.Game.Screens.Rewards.Opening;

public sealed partial class RT_RewardOpening
{
    /// <summary>
    /// Serves as a layer number, not as a mask: the camera shifts 1 by it. Objects on another layer
    /// do not appear in the picture.
    /// </summary>
    const int Layer = (int)KorvuLayerMasks.KorvuRender;

    // LandTime, JustBeforeOpenTime, OpenTime and EndTime are moments, in seconds from the start of the animation.
    const float LandTime = 0.4f, JustBeforeOpenTime = OpenTime - 0.24f, OpenTime = 2.35f, EndTime = 3.3f,
        FlashDuration = 0.35f, ChestYaw = 16, ChestScale = 1.25f, OpenLidAngle = 104;

    /// <summary>
    /// Each shake lasts 0.36 seconds. The first starts after the landing wobble ends at 0.8, and
    /// the last ends at 2.11, just as the squash before the opening begins. Overlapping shakes
    /// would overwrite each other's angle, height and lid.
    /// </summary>
    static readonly float[] ShakeTimes = [0.85f, 1.3f, 1.75f];

    /// <summary>
    /// Indexed by the number of the chest rarity, so a new rarity needs a row here or building the
    /// scene fails.
    /// </summary>
    static readonly Color[][] ConfettiColorsByChestRarity =
    [
        ParseColors("#FFD27A", "#FFB04A", "#FFF0C0"),
        ParseColors("#8AD4FF", "#E4F4FF", "#FFC93C"),
        ParseColors("#FFC93C", "#FFE27A", "#FF7E5A", "#F070B8"),
        ParseColors("#C9F4F0", "#D88AFF", "#FFE27A", "#7AB8FF"),
    ];

    static readonly Color[] GlowColorsByCardRarity = ParseColors("#FFE6B0", "#5AB4FF", "#C060FF", "#FFA81E");

    static readonly Sprite FoilPiece = new(30, 18, static canvas =>
    {
        using var piece = SKPath.ParseSvgPathData("M1 4 Q15 -2 29 4 L29 14 Q15 10 1 16 Z");
        canvas.FillWithGradient(piece, SKColors.White, SKColors.White.Darken(0.25f));
    });

    static readonly Sprite Coin = new(64, 64, static canvas => canvas.DrawCoin(32, 30, 26));

    /// <summary>
    /// Static fields are initialised in the order in which they are written, so the colours and
    /// sprites that this scene uses must stay above it.
    /// </summary>
    public static Template Template { get; } = new("Reward Opening", root =>
    {
        root.Layer = Layer;
        var camera = AddPart(root, "Camera").Add<Camera>();
        (camera.FieldOfView, camera.LayerMask, camera.TopColor, camera.BottomColor) =
            (32, 1u << Layer, Color.Clear, Color.Clear);
        camera.Lighting = new()
        {
            ShadeColor = new(0.6f, 0.42f, 0.74f), RimColor = new(0.95f, 0.6f, 0.25f),
            TowardsLight = Vector3.Normalize(new(-0.6f, 0.75f, -0.5f)),
        };
        FestivalTable.AddTo(root, order: -3);
        // The material is cloned because Lift changes its colour, which must not reach other users
        // of the shared one.
        var shadow = AddPart(root, "Shadow")
            .Add<MeshRenderer>(static renderer => (renderer.Mesh, renderer.Material, renderer.Order) =
                (Shapes.HorizontalPlane(), KorvuMaterials.GroundShadow.Clone(), -2));
        var scene = root.Add<RT_RewardOpening>();
        // The clear background colours leave the picture transparent around the models, so the
        // panel's night scene shows behind them.
        camera.Target = scene.Picture;

        // The order numbers layer the scene: rays at -4, table at -3, shadow at -2, glow at -1,
        // flash at 1 and confetti at 2.
        var rays = AddLightPicture(root, "Rays", order: -4, static canvas =>
            canvas.DrawRays(256, 256, 250, SKColors.White, rayCount: 12, strength: 0.85f, endStrength: 0));
        (rays.Object.LocalPosition, rays.Object.LocalScale) = (new(0, 1, 1.5f), new(8, 8, 1));
        rays.Object.Add<SlowRotate>(static rotation => rotation.direction = new(0, 0, 9));
        var glow = AddLightPicture(root, "Glow", order: -1,
            static canvas => canvas.DrawGlow(256, 256, 255, SKColors.White, strength: 1));
        // The blaze is opaque up to 55 percent of its radius and then fades to nothing, so the
        // square edge of the texture stays invisible.
        var flash = AddLightPicture(root, "Blaze", order: 1, static canvas =>
        {
            using var shader = SKShader.CreateRadialGradient(Skia.Point(256, 256), 255,
                [Skia.Hex("#FFFBEA"), Skia.Hex("#FFF3C4"), Skia.Hex("#FFC94A"), Skia.Hex("#FF7A3A").WithOpacity(0.8f),
                    Skia.Hex("#D03CB0").WithOpacity(0)],
                [0.3f, 0.4f, 0.55f, 0.74f, 1], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = shader };
            canvas.DrawPaint(paint);
            canvas.DrawRays(256, 256, 250, Skia.Hex("#FFFBEA"), rayCount: 18, strength: 1, endStrength: 0);
        });

        var chestParent = AddPart(root, "Chests");
        var packParent = AddPart(root, "Packs");
        scene.chestManager = chestParent.Add<ChestPrefabManager>();
        scene.cardPackManager = packParent.Add<ChestPrefabManager>();
        scene.chestManager.otherChestManagers.Add(scene.cardPackManager);
        scene.cardPackManager.otherChestManagers.Add(scene.chestManager);
        var dust = AddDust(root);

        List<OpeningChest> openingChests = [];
        foreach (var rarity in Enum.GetValues<ChestRarityEnum>())
        {
            var chest = OpeningChest.AddTo(chestParent, rarity);
            // The scale sits on the chest itself, because the timeline overwrites the scale of its
            // parent.
            chest.Object.LocalScale = new(ChestScale);
            openingChests.Add(chest);
            var confettiOrigin = AddPart(chest.Object, "Mouth");
            confettiOrigin.LocalPosition = new(0, 0.7f, 0);
            scene.chestParticleParents.Add(new(rarity, confettiOrigin));
            var confetti = AddConfetti(root, ConfettiColorsByChestRarity[(int)rarity], hasCoins: true);
            // The position in this list has to match the rarity's number, because the chest
            // timeline looks up its confetti by index.
            scene.particleGroups.Add(new(rarity, confetti));
            scene.chestManager.allChestPrefabs.Add(new(rarity, chest.Object));
        }
        List<CardPack> cardPacks = [];
        foreach (var kind in Enum.GetValues<CardPackRarityEnum>())
        {
            var pack = CardPack.AddTo(packParent, kind);
            cardPacks.Add(pack);
            scene.cardPackManager.allCardPackPrefabs.Add(new(kind, pack.Object));
        }
        var packConfetti = AddConfetti(root, ConfettiColorsByChestRarity[(int)ChestRarityEnum.Gold], hasCoins: false);
        packConfetti.LocalPosition = new(0, 1.4f, 0);

        // The timeline moves all lids, shown or not, so it need not know which chest is active.
        // The confetti is chosen only when the chest opens, from the rarity that the sound trigger
        // holds at that moment.
        scene.chestDirectorGroup.director = CreateTimeline("Chest Director", chestParent, ChestYaw,
            new(0, 0.75f * ChestScale, 0),
            openness => openingChests.ForEach(chest => chest.LidAngle = openness * OpenLidAngle),
            () => PlayParticles(scene.particleGroups[scene.au_TimelineTriggerChest.rarity].parent),
            out scene.au_TimelineTriggerChest);
        // The sine at the end of a shake can come out a hair below 0 through rounding, so the tear
        // progress is held at 0 or more.
        scene.cardPackDirectorGroup.director = CreateTimeline("Pack Director", packParent, yaw: 0, new(0, 1.46f, 0.1f),
            openness => cardPacks.ForEach(pack => pack.TearProgress = MathF.Max(0, openness)),
            () => PlayParticles(packConfetti), out scene.au_TimelineTriggerCardPack);
        scene.chestDirectorGroup.allItemsToActive.Add(chestParent);
        scene.cardPackDirectorGroup.allItemsToActive.Add(packParent);

        Timeline CreateTimeline(string name, SceneObject model, float yaw, Vector3 lightPosition,
            Action<float> setOpenness, Action playConfetti, out Au_TimelineTriggerCardOpening sounds)
        {
            // The glow's colour shows the best reward's rarity, but at most maxGlowRarity, which each shake raises.
            var maxGlowRarity = 0;
            var timeline = AddPart(root, name).Add<Timeline>();
            sounds = timeline.Object.Add<Au_TimelineTriggerCardOpening>();
            // A lambda cannot capture an out parameter, so the handler fetches the component from
            // the timeline's object instead of using sounds.
            timeline.Signalled += (_, soundName) => timeline.Object.Get<Au_TimelineTriggerCardOpening>()!
                .TriggerSignalProcess(soundName);
            // The fall speeds up: halfway through the time InQuad has reached 0.25, so the model
            // is still 3.6 * 0.75 = 2.7 high. The wobble after landing dies down to 0, which
            // leaves the scale at exactly 1.
            timeline
                .Animate(0, LandTime, progress => Lift(3.6f * (1 - progress)), Ease.InQuad)
                .CallAt(0, () =>
                {
                    ShowGlow(0);
                    ShowFlash(0);
                })
                .Animate(LandTime, LandTime + 0.4f,
                    progress => model.LocalScale =
                        GetSquashedScale(0.24f * MathF.Sin(progress * 7.8f) * (1 - progress)), Ease.Linear)
                .CallAt(LandTime, () => PlayParticles(dust))
                .SignalAt(LandTime, "Sound", "CardOpening_Shake");
            for (var i = 0; i < ShakeTimes.Length; i++)
            {
                // Copies i for the lambda, because a for loop shares one variable among its passes
                // and the lambdas would later all read 3. The strength grows from 1/3 over 2/3 to
                // 1.
                var (shakeIndex, strength) = (i, (i + 1f) / ShakeTimes.Length);
                timeline.Animate(ShakeTimes[i], ShakeTimes[i] + 0.36f, progress =>
                {
                    // Height, lid and glow follow this half wave and so return to 0 by themselves.
                    // At full strength the lid opens by 0.09 * 104, about 9 degrees.
                    var riseAndFall = MathF.Sin(progress * MathF.PI);
                    model.LocalAngles =
                        new(0, yaw, MathF.Sin(progress * MathF.Tau * 3) * (1 - progress) * 7 * strength);
                    Lift(riseAndFall * 0.22f * strength);
                    setOpenness(riseAndFall * 0.09f * strength);
                    // Must come before ShowGlow, which reads it. A best card of rarity 3 glows in
                    // colours 0, 1 and 2 during the shakes and in 3 at the opening; one of rarity
                    // 1 shows 0, 1, 1 and 1.
                    maxGlowRarity = shakeIndex;
                    ShowGlow(riseAndFall * 2.7f * strength);
                }, Ease.Linear).SignalAt(ShakeTimes[i], "Sound", "CardOpening_Shake");
            }
            // Neighbouring steps meet at OpenTime: the squash is 0.3 on both sides and the camera
            // distance 5.5, so changing one side alone causes a jump. OutElastic and OutBack
            // overshoot, which stretches the model for a moment and swings the lid past its final
            // angle.
            return timeline
                .Animate(JustBeforeOpenTime, OpenTime,
                    progress => model.LocalScale = GetSquashedScale(0.3f * progress), Ease.OutQuad)
                .Animate(OpenTime, OpenTime + 0.5f,
                    progress => model.LocalScale = GetSquashedScale(0.3f * (1 - progress)), Ease.OutElastic)
                .Animate(OpenTime, OpenTime + 0.4f, setOpenness, Ease.OutBack)
                .Animate(0, OpenTime, progress => MoveCamera(6.2f - progress * 0.7f), Ease.InOutSine)
                .Animate(OpenTime, EndTime, progress => MoveCamera(5.5f - progress * 0.9f), Ease.OutQuad)
                .Animate(OpenTime, EndTime - 0.5f, progress =>
                {
                    maxGlowRarity = GlowColorsByCardRarity.Length - 1;
                    ShowGlow(0.5f + progress * 3.5f);
                }, Ease.OutQuad)
                .Animate(EndTime - FlashDuration, EndTime, ShowFlash, Ease.InCubic)
                .CallAt(OpenTime, playConfetti)
                .SignalAt(OpenTime, "Sound", "CardOpening_Open");

            // The higher the model, the larger and fainter its shadow: full opacity on the ground,
            // but about 0.12 at a height of 3.6.
            void Lift(float height)
            {
                model.LocalPosition = new(0, height, 0);
                shadow.Object.LocalScale = new Vector3(2.9f, 1, 1.8f) * (1 + height * 0.3f);
                shadow.Material!.Color = Color.Parse("#50389A").WithAlpha(1 / (1 + height * 2));
            }

            void ShowGlow(float size)
            {
                (glow.Object.LocalPosition, glow.Object.LocalScale) = (lightPosition, new(size, size, 1));
                // The rays follow the size of the glow and reach full strength at size 2, while
                // the glow keeps its opacity and only grows.
                var color = GlowColorsByCardRarity[Math.Clamp((int)scene.HighestRewardRarity, 0, maxGlowRarity)];
                (glow.Material!.Color, rays.Material!.Color) =
                    (GetLightColor(color, 0.85f), GetLightColor(color, Math.Clamp(size / 2, 0, 1)));
            }

            // The negative Z brings the flash in front of the model, on the camera's side. A
            // progress of 0 shrinks it to nothing.
            void ShowFlash(float progress) =>
                (flash.Object.LocalPosition, flash.Object.LocalScale) =
                    (lightPosition with { Z = -1.2f }, new(progress * 10, progress * 10, 1));
        }

        // Height falls by 0.15 for each unit of approach, close to the slope of the 8 degree tilt,
        // so the camera moves nearly along its line of sight and keeps the model centred.
        void MoveCamera(float distance) =>
            camera.Object.SetLocalTransform(new(0, 0.6f + distance * 0.15f, -distance),
                Korvu.Engine.Scenes.Angles.ToRotation(new(8, 0, 0)), Vector3.One);
    });

    /// <summary>
    /// Doubles the brightness and halves the opacity, so that the light looks equally strong but hides less behind it.
    /// </summary>
    static Color GetLightColor(Color color, float opacity) => (color * new Color(2, 2, 2)).WithAlpha(opacity / 2);

    /// <summary>
    /// A squash of 0.3 gives (1.15, 0.7, 1.15), flatter and wider; a negative one makes the model
    /// taller and thinner.
    /// </summary>
    static Vector3 GetSquashedScale(float squash) => new(1 + squash * 0.5f, 1 - squash, 1 + squash * 0.5f);

    /// <summary>
    /// The loop already reaches each system below the effect, so playing the children as well would
    /// start nested ones twice.
    /// </summary>
    static void PlayParticles(SceneObject effect)
    {
        foreach (var particles in effect.GetAllInChildren<ParticleSystem>())
            particles.Play(withChildren: false);
    }

    static SceneObject AddPart(SceneObject parent, string name) => new(name, parent) { Layer = Layer };

    static Color[] ParseColors(params string[] colors) => [.. colors.Select(Color.Parse)];

    /// <summary>
    /// Pictures are 512 pixels square, so paint has to centre its light on 256 and end it within
    /// that radius to avoid a cut edge.
    /// </summary>
    static MeshRenderer AddLightPicture(SceneObject root, string name, int order, Action<SKCanvas> paint) =>
        AddPart(root, name).Add<MeshRenderer>(renderer =>
            (renderer.Mesh, renderer.Order, renderer.Material) =
                (Shapes.VerticalPlane(), order, new Material(name, Shader.Unlit)
                {
                    Blend = SurfaceBlend.Transparent, MainTexture = Texture.PaintInBackground(name, 512, 512, paint),
                }));

    /// <summary>
    /// Does not play by itself when the scene is switched on; the timelines start it at LandTime.
    /// </summary>
    static SceneObject AddDust(SceneObject root)
    {
        var dust = AddPart(root, "Dust");
        dust.Add<ParticleSystem>(static particles =>
        {
            (particles.PlaysOnEnable, particles.Bursts, particles.Lifetime, particles.Size, particles.Speed) =
                (false, [new(0, Count: 22)], (0.4f, 0.8f), (0.12f, 0.28f), (1.4f, 2.8f));
            (particles.EmissionShape, particles.Drag, particles.Pictures, particles.Colors) =
                (EmissionShapes.Ring(0.55f), 4, [ParticlePictures.Dot], ParseColors("#E6C4F2", "#FFEBD6"));
            (particles.SizeOverLife, particles.ColorOverLife) =
                (new([(0, 0.5f), (0.2f, 1), (1, 0)]), new((0, Color.White)));
        });
        return dust;
    }

    /// <summary>
    /// Foil and coins hang under one object, so that a single position and a single PlayParticles
    /// call serve both. Foil has drag and a weaker pull, so it floats while the coins drop.
    /// </summary>
    static SceneObject AddConfetti(SceneObject root, Color[] colors, bool hasCoins)
    {
        var confetti = AddPart(root, "Sparks");
        AddPart(confetti, "Foil").Add<ParticleSystem>(foil =>
        {
            (foil.PlaysOnEnable, foil.Bursts, foil.Lifetime, foil.Size, foil.Speed) =
                (false, [new(0, Count: 90)], (0.9f, 1.8f), (0.06f, 0.13f), (2.2f, 5.4f));
            (foil.EmissionShape, foil.Acceleration, foil.Drag, foil.Spin, foil.Angle) =
                (EmissionShapes.Cone(42, radius: 0.3f), new(0, -4, 0), 0.8f, (-400, 400), (0, 360));
            (foil.Pictures, foil.Colors, foil.Order) = ([FoilPiece], colors, 2);
        });
        if (hasCoins)
            AddPart(confetti, "Coins").Add<ParticleSystem>(static coins =>
            {
                (coins.PlaysOnEnable, coins.Bursts, coins.Lifetime, coins.Size, coins.Speed) =
                    (false, [new(0, Count: 16)], (1, 1.5f), (0.14f, 0.2f), (2.6f, 4.4f));
                (coins.EmissionShape, coins.Acceleration, coins.Spin, coins.Pictures) =
                    (EmissionShapes.Cone(30, radius: 0.3f), new(0, -6.5f, 0), (-200, 200), [Coin]);
                coins.Order = 2;
            });
        return confetti;
    }
}
