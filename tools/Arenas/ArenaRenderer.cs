/*
 * Turns the description of an arena into a finished bitmap in two stages. Paint first builds the
 * scene: the arena adds its props, which are shown in their layers, and the table, the ground and
 * the posed creatures follow. One camera then renders layer after layer, and its lighting changes
 * in between, so the order of the renders decides which light each layer gets. Compose finally
 * stacks the transparent layer pictures, the arena's drawings and the light effects on one canvas,
 * farthest first. Its painters receive the lamps of the props, so the scene must be built before.
 */
using Korvu.Engine.Animation;
using Korvu.Game.Creatures;
using Korvu.Game.Creatures.Modelling;
using static Korvu.Records.GameEnums;

namespace Korvu.Arenas;

/// <summary>Creates the picture of an arena. The game's engine renders 3D models, and Skia paints the rest.</summary>
sealed class ArenaRenderer
{
    /// <summary>The layers of the scene. Each is rendered into its own picture.</summary>
    const int NearLayer = 0, FarLayer = 1, AudienceLayer = 2, FrontAudienceLayer = 3;

    /// <summary>
    /// The index of a spectator picks the animation, so numbers 1 and 4 both get Emote.
    /// </summary>
    static readonly KorvuAnimationType[] CheeringAnimations = [KorvuAnimationType.Victory, KorvuAnimationType.Emote,
        KorvuAnimationType.Idle];

    readonly World world;
    readonly Arena arena;
    readonly Camera camera;
    readonly Material material = new("Arena", Shader.Toon) { Shadow = ShadowMode.Cast };
    readonly Material shadowless;
    readonly Props nearProps, farProps, hangingProps;

    public ArenaRenderer(World world, Arena arena)
    {
        (this.world, this.arena) = (world, arena);
        // The gloss is set before Clone, so that the copy is made from a material that already has
        // it.
        material.Set("_Gloss", 0.12f);
        shadowless = material.Clone();
        shadowless.Shadow = ShadowMode.None;
        // A shadow falls on all layers, even if the camera does not show the prop that casts it. So only the near props
        // cast shadows.
        (nearProps, farProps, hangingProps) = (new Props(material), new Props(shadowless), new Props(shadowless));
        // RenderLayer calls Render itself, so the camera is disabled. The clear colours keep the
        // empty parts of each layer transparent for Compose.
        camera = new SceneObject("Camera")
        {
            LocalPosition = ArenaLayout.CameraPosition, LocalAngles = ArenaLayout.CameraAngles,
        }.Add<Camera>();
        (camera.Enabled, camera.FieldOfView, camera.NearPlane, camera.FarPlane) =
            (false, ArenaLayout.FieldOfView, 2, 160);
        (camera.TopColor, camera.BottomColor) = (Color.Clear, Color.Clear);
    }

    public SKBitmap Paint()
    {
        arena.NearProps(nearProps);
        arena.FarProps(farProps);
        arena.HangingProps(hangingProps);
        nearProps.Show(NearLayer);
        hangingProps.Show(NearLayer);
        farProps.Show(FarLayer);
        Table.Build(arena, material, NearLayer);
        ShowGround();
        PlaceAudience();
        var lighting = camera.Lighting;
        (lighting.TowardsLight, lighting.ShadeColor, lighting.RimColor, lighting.ShadowColor) =
            (Vector3.Normalize(arena.TowardsSun), arena.ShadeColor, arena.RimColor, arena.ShadowColor);
        (lighting.ShadowCenter, lighting.ShadowRadius) = (new(0, 0, 2), 17);
        using var near = RenderLayer(NearLayer);
        // This comes after the near render, which needs the shadows. The layers that follow are
        // rendered without them.
        lighting.ShadowRadius = 0;
        using var far = RenderLayer(FarLayer);
        using var audience = RenderLayer(AudienceLayer);
        // This light makes the audience in front of the table dark, with lit edges.
        (lighting.TowardsLight, lighting.ShadeColor, lighting.RimColor) =
            (Vector3.Normalize(new(0, 0.6f, 1)), new(0.2f, 0.12f, 0.26f), new(1.3f, 0.75f, 0.3f));
        // Positive Z points away from the camera, so the light shines from behind. If there is
        // nobody in front, the picture is null, and a using declaration accepts that.
        using var frontAudience = arena.FrontAudience.Length > 0 ? RenderLayer(FrontAudienceLayer) : null;
        return Compose(near, far, audience, frontAudience);
    }

    void ShowGround()
    {
        var texture = Texture.Paint("Ground", GroundPainter.Width, GroundPainter.Height,
            canvas => arena.Ground(new GroundPainter(canvas)));
        // The scale converts pixels to world units: at 50 pixels per unit, 1000 pixels would be 20
        // units. The middle component is PixelsPerUnit divided by itself, so the height is scaled
        // by 1.
        var size = new Vector3(GroundPainter.Width, GroundPainter.PixelsPerUnit, GroundPainter.Height)
            / GroundPainter.PixelsPerUnit;
        // The height of -1.6 equals ArenaLayout.GroundY, with the top of the table at 0. The two
        // must change together.
        var ground = new SceneObject("Ground")
        {
            LocalPosition = new(0, -1.6f, -1), LocalScale = size, Layer = NearLayer,
        };
        ground.Add<MeshRenderer>(renderer =>
        {
            renderer.Mesh = Shapes.Plane();
            renderer.Material = new Material("Ground", Shader.Unlit)
            {
                MainTexture = texture, Shadow = ShadowMode.Receive, Blend = SurfaceBlend.Transparent,
            };
        });
    }

    void PlaceAudience()
    {
        var hats = new Props(shadowless);
        for (var i = 0; i < arena.Audience.Length; i++)
        {
            var spectator = arena.Audience[i];
            // The hat is a prop of its own at a fixed place and does not follow the head, so a
            // cook gets the calm animation.
            var animation = spectator.IsCook ? KorvuAnimationType.Idle
                : CheeringAnimations[i % CheeringAnimations.Length];
            // The angle is 180 degrees in the middle and changes by 2.4 per unit: X = -5 gives
            // 192. From Z = 8.5 on, a spectator is in the audience layer, which Compose hazes and
            // blurs.
            PlaceCreature(
                spectator.Appearance, new(spectator.X, spectator.Y, spectator.Z), 180 - spectator.X * 2.4f,
                spectator.Size, animation, 0.3f + i * 0.07f, spectator.Z < 8.5f ? NearLayer : AudienceLayer);
            if (spectator.IsCook)
                hats.At(spectator.X, spectator.Z + spectator.Size * 0.3f, 0, spectator.Size * 1.12f,
                    spectator.Y + spectator.Size * 1.74f).ChefHat();
        }
        // All hats go into this layer, which fits cooks with a Z of 8.5 or more.
        hats.Show(AudienceLayer);
        for (var i = 0; i < arena.FrontAudience.Length; i++)
            PlaceCreature(
                arena.FrontAudience[i], new(-7.1f + i * 2.03f, -4.05f + i % 2 * 0.2f, -8.1f), i * 37 % 24 - 12, 1.34f,
                KorvuAnimationType.Idle, 0.2f * i, FrontAudienceLayer);
    }

    /// <summary>
    /// Builds one creature, plays its animation up to animationTime and freezes it there. The steps
    /// depend on each other: the meshes must be ready before the build, and the parts must exist
    /// before they can be assigned to a layer.
    /// </summary>
    void PlaceCreature(Korvu_LocalData appearance, Vector3 position, float angle, float size,
        KorvuAnimationType animation, float animationTime, int layer)
    {
        var creature = KorvuModel.CreateTemplate(KorvuAreas.MainMenu, startingState: KorvuAnimationType.None)
            .Instantiate<KorvuController>();
        (creature.Object.LocalPosition, creature.Object.LocalScale) = (position, new(size));
        // The tilt stands on the left of the product and so acts after the turn. It leans all
        // creatures the same way, whatever their angle.
        creature.Object.LocalRotation = Angles.ToRotation(new(10, 0, 0)) * Angles.ToRotation(new(0, angle, 0));
        TraitMeshes.CreateAll(appearance).Wait();
        creature.KorvuBuilderManager.BuildFullKorvu(appearance, force: false);
        Simulate(0.15f);
        creature.korvuAnimationController.PlayAnimation(animation, 0, uniqueSubState: true);
        Simulate(animationTime);
        foreach (var part in creature.Object.GetAllInChildren<Renderer>(includeInactive: true))
            part.Object.Layer = layer;
        // Simulate moves time on for everything in the world, so the pose has to be frozen before
        // the next creature is placed.
        foreach (var animator in creature.Object.GetAllInChildren<Animator>())
            animator.Enabled = false;
    }

    void Simulate(float seconds)
    {
        // The last step is shorter if the time is no multiple of 1/60: 0.44 seconds are 26 full
        // steps and one of about 0.007. Stopping at 0.001 avoids an extra frame for a rounding
        // error.
        for (; seconds > 0.001f; seconds -= 1 / 60f)
            world.RunFrame(MathF.Min(seconds, 1 / 60f));
    }

    /// <summary>Renders at twice the size and then shrinks the picture, which smooths its edges.</summary>
    SKBitmap RenderLayer(int layer)
    {
        // The mask has a single bit, for instance 8 for layer 3, so the other layers are invisible
        // in this render.
        camera.LayerMask = 1u << layer;
        using var texture = new RenderTexture("Layer", (int)ArenaLayout.PictureArea.Width * 2,
            (int)ArenaLayout.PictureArea.Height * 2)
        { HasMipmaps = false };
        camera.Target = texture;
        camera.Render();
        using var picture = texture.ReadPixels();
        return picture.Resize(
            new SKImageInfo((int)ArenaLayout.PictureArea.Width, (int)ArenaLayout.PictureArea.Height,
                SKImageInfo.PlatformColorType, SKAlphaType.Premul),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }

    SKBitmap Compose(SKBitmap near, SKBitmap far, SKBitmap audience, SKBitmap? frontAudience)
    {
        var picture = new SKBitmap(
            new SKImageInfo((int)ArenaLayout.PictureArea.Width, (int)ArenaLayout.PictureArea.Height,
                SKImageInfo.PlatformColorType, SKAlphaType.Opaque));
        using var canvas = new SKCanvas(picture);
        // From here on, coordinates are screen pixels. The screen's upper left corner is at (320,
        // 260) in the bitmap.
        canvas.Translate(-ArenaLayout.Left, -ArenaLayout.Top);
        // Both painters share the canvas, but one gets the lamps of the far props and the other
        // those of the near props.
        var (backgroundPainter, foregroundPainter) =
            (new SceneryPainter(canvas, farProps.Lamps), new SceneryPainter(canvas, nearProps.Lamps));
        using (var vividPaint = new SKPaint { ColorFilter = Saturation(1.14f) })
        {
            // The filter takes effect at the matching Restore, on all that was drawn since. The
            // front audience and the vignette are drawn after that and are not changed by it.
            canvas.SaveLayer(vividPaint);
            arena.Background(backgroundPainter);
            // Opacities are added to BottomColor as text here and below, so it must not contain
            // one itself.
            backgroundPainter.VerticalGradient(560, 600, arena.BottomColor + "/0", arena.BottomColor);
            DrawLayer(far, Haze(arena.FarHaze), 0.9f);
            arena.BehindAudience(backgroundPainter);
            DrawLayer(audience, Haze(arena.AudienceHaze), 0.6f);
            arena.InFrontOfAudience(backgroundPainter);
            DrawLayer(near, Tint(arena.DimColor ?? arena.LitColor));
            if (arena.DimColor is not null)
                DrawLitParts();
            arena.LightEffects(foregroundPainter);
            // The table gets brighter, and the picture darker towards the player's hand.
            foregroundPainter.Glow(800, 400, 800, "#FFF0C0/16", "#FFE8B0/6", "#FFE8B0/0")
                .VerticalGradient(790, 1080, arena.BottomColor + "/0", arena.BottomColor + "/60");
            canvas.Restore();
        }
        if (frontAudience is not null)
        {
            // The stage lamps give the audience in front of the table a golden edge.
            canvas.Translate(0, -4);
            DrawLayer(frontAudience,
                SKColorFilter.CreateBlendMode(ArenaLayout.Hex("#F2A04E/75"), SKBlendMode.SrcIn), 1.2f);
            canvas.Translate(0, 4);
            DrawLayer(frontAudience, Tint(new(0.36f, 0.22f, 0.4f)));
        }
        // The + is evaluated before the ??, so CornerColor is used as it is, and the 50 percent
        // belong to the fallback alone.
        foregroundPainter.Vignette(arena.CornerColor ?? arena.BottomColor + "/50");
        return picture;

        void DrawLitParts()
        {
            // This layer shields the canvas from DstIn, which keeps the lit picture only where the
            // mask is opaque. The inner Restore applies the mask, and the outer one draws the rest
            // over the dim picture.
            canvas.SaveLayer();
            DrawLayer(near, Tint(arena.LitColor));
            using var maskPaint = new SKPaint { BlendMode = SKBlendMode.DstIn };
            canvas.SaveLayer(maskPaint);
            arena.PaintLightMask(new LightMask(canvas));
            canvas.Restore();
            canvas.Restore();
        }

        // The method owns the filter and disposes it after drawing, so a filter must not be passed
        // twice. A blur of 0 means no blur filter at all.
        void DrawLayer(SKBitmap layer, SKColorFilter? filter, float blur = 0)
        {
            using var blurFilter = blur > 0 ? SKImageFilter.CreateBlur(blur, blur) : null;
            using var paint = new SKPaint { ColorFilter = filter, ImageFilter = blurFilter };
            canvas.DrawBitmap(layer, ArenaLayout.Left, ArenaLayout.Top, default(SKSamplingOptions), paint);
            filter?.Dispose();
        }
    }

    /// <summary>
    /// The haze covers the models and not the gaps between them, because SrcATop keeps the opacity
    /// of the picture.
    /// </summary>
    static SKColorFilter? Haze(string color) =>
        SKColorFilter.CreateBlendMode(ArenaLayout.Hex(color), SKBlendMode.SrcATop);

    /// <summary>
    /// Each colour channel is multiplied by its own factor and the opacity is kept, so white leaves
    /// the picture as it is.
    /// </summary>
    static SKColorFilter Tint(Color color) =>
        SKColorFilter.CreateColorMatrix([color.R, 0, 0, 0, 0, 0, color.G, 0, 0, 0, 0, 0, color.B, 0, 0, 0, 0, 0, 1, 0]);

    /// <summary>
    /// An amount of 1 changes nothing, 0 gives greys, and more than 1 moves colours away from grey.
    /// At 1.14, pure red becomes 1.098 in red and -0.042 in green and blue, before it is limited to
    /// the valid range.
    /// </summary>
    static SKColorFilter Saturation(float amount)
    {
        var (r, g, b) = (0.3f * (1 - amount), 0.59f * (1 - amount), 0.11f * (1 - amount));
        return SKColorFilter.CreateColorMatrix([r + amount, g, b, 0, 0, r, g + amount, b, 0, 0, r, g,
            b + amount, 0, 0, 0, 0, 0, 1, 0]);
    }
}
