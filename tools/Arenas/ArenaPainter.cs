/*
 * Paints the picture of an arena by rendering 3D models with the game's engine and combining them
 * with Skia drawings. The constructor prepares the materials, the props and a camera. Paint then
 * fills the scene, renders one picture per layer and hands them to Compose, which stacks them from
 * back to front between the arena's own drawings. The order in Paint matters, because models must
 * be in the scene before their layer is rendered, and each render uses the lighting that was set
 * last. Paint adds its models to the world on each call, so an instance is meant for one picture.
 */
using Korvu.Engine.Animation;
using Korvu.Game.Creatures;
using Korvu.Game.Creatures.Modelling;
using static Korvu.Records.GameEnums;

namespace Korvu.Arenas;

sealed class ArenaPainter
{
    /// <summary>
    /// Each number is also a bit position in the camera's LayerMask, so it must be between 0 and
    /// 31.
    /// </summary>
    const int NearLayer = 0, FarLayer = 1, DistantAudienceLayer = 2, ForegroundAudienceLayer = 3;

    static readonly KorvuAnimationType[] SpectatorAnimations =
        [KorvuAnimationType.Victory, KorvuAnimationType.Emote, KorvuAnimationType.Idle];

    readonly World world;
    readonly Arena arena;
    readonly Camera camera;
    readonly Material material = new("Arena", Shader.Toon) { Shadow = ShadowMode.Cast };
    readonly Material shadowlessMaterial;
    readonly Props nearProps, farProps, hangingProps;

    public ArenaPainter(World world, Arena arena)
    {
        (this.world, this.arena) = (world, arena);
        material.Set("_Gloss", 0.12f);
        shadowlessMaterial = material.Clone();
        shadowlessMaterial.Shadow = ShadowMode.None;
        // Hanging props must not darken the ground, and the far props are rendered without shadows anyway.
        (nearProps, farProps, hangingProps) =
            (new Props(material), new Props(shadowlessMaterial), new Props(shadowlessMaterial));
        // The camera is disabled because RenderLayer calls Render itself. Its clear background
        // leaves a layer transparent where no model is, and so the layers can be stacked. The
        // field of view spans the picture's full height of 1600 pixels, which comes to about 46
        // degrees.
        camera = new SceneObject("Camera")
        {
            LocalPosition = ArenaLayout.CameraPosition, LocalAngles = ArenaLayout.CameraAngles,
        }.Add<Camera>();
        (camera.Enabled, camera.FieldOfView, camera.NearPlane, camera.FarPlane) =
            (false, ArenaLayout.VerticalFieldOfViewDegrees, 2, 160);
        (camera.TopColor, camera.BottomColor) = (Color.Clear, Color.Clear);
    }

    public SKBitmap Paint()
    {
        arena.AddPropsAroundTable(nearProps);
        arena.AddFarProps(farProps);
        arena.AddHangingProps(hangingProps);
        nearProps.Show(NearLayer);
        hangingProps.Show(NearLayer);
        farProps.Show(FarLayer);
        TableBuilder.Build(arena, material, NearLayer);
        AddGround();
        AddAudience();
        var lighting = camera.Lighting;
        (lighting.TowardsLight, lighting.ShadeColor, lighting.RimColor, lighting.ShadowColor) =
            (Vector3.Normalize(arena.TowardsLight), arena.UnlitSideColor, arena.RimLightColor, arena.CastShadowColor);
        (lighting.ShadowAreaCenter, lighting.ShadowAreaRadius) = (new(0, 0, 2), 17);
        using var nearPicture = RenderLayer(NearLayer);
        // Shadows are for the near picture. The radius stays 0 for the layers after it.
        lighting.ShadowAreaRadius = 0;
        using var farPicture = RenderLayer(FarLayer);
        using var distantAudiencePicture = RenderLayer(DistantAudienceLayer);
        (lighting.TowardsLight, lighting.ShadeColor, lighting.RimColor) =
            (Vector3.Normalize(new(0, 0.6f, 1)), new(0.2f, 0.12f, 0.26f), new(1.3f, 0.75f, 0.3f));
        // The camera looks towards positive Z, and the light now comes from there, so the figures
        // are dark with bright rims. This must stay the last render, as the arena's own light is
        // gone. Without foreground figures the result is null, and Compose skips them.
        using var foregroundAudiencePicture =
            arena.ForegroundAudience.Length > 0 ? RenderLayer(ForegroundAudienceLayer) : null;
        return Compose(nearPicture, farPicture, distantAudiencePicture, foregroundAudiencePicture);
    }

    void AddGround()
    {
        var texture = Texture.Paint("Ground", GroundPainter.Width, GroundPainter.Height,
            canvas => arena.DrawGround(new GroundPainter(canvas)));
        var size = new Vector3(GroundPainter.Width, GroundPainter.PixelsPerUnit, GroundPainter.Height)
            / GroundPainter.PixelsPerUnit;
        var ground = new SceneObject("Ground")
        {
            LocalPosition = new(0, ArenaLayout.GroundY, -1), LocalScale = size, Layer = NearLayer,
        };
        ground.Add<MeshRenderer>(renderer =>
        {
            renderer.Mesh = Shapes.HorizontalPlane();
            // Blending keeps unpainted parts of the ground see-through, so that the background and
            // the farther layers show there when Compose draws the near picture over them.
            renderer.Material = new Material("Ground", Shader.Unlit)
            {
                MainTexture = texture, Shadow = ShadowMode.Receive, Blend = SurfaceBlend.Transparent,
            };
        });
    }

    void AddAudience()
    {
        var hats = new Props(shadowlessMaterial);
        for (var i = 0; i < arena.Audience.Length; i++)
        {
            var spectator = arena.Audience[i];
            var animation = spectator.HasChefHat ? KorvuAnimationType.Idle
                : SpectatorAnimations[i % SpectatorAnimations.Length];
            // The time grows by 0.07 seconds per spectator, so two with the same animation are
            // caught in different poses. Below Z = 8.5 a spectator belongs to the near picture and
            // gets neither haze nor blur.
            AddKorvu(
                spectator.Appearance, new(spectator.X, spectator.Y, spectator.Z), angle: 180 - spectator.X * 2.4f,
                spectator.Size, animation, animationTime: 0.3f + i * 0.07f,
                spectator.Z < 8.5f ? NearLayer : DistantAudienceLayer);
            if (spectator.HasChefHat)
                hats.At(spectator.X, spectator.Z + spectator.Size * 0.3f, turn: 0, spectator.Size * 1.12f,
                    spectator.Y + spectator.Size * 1.74f).ChefHat();
        }
        hats.Show(DistantAudienceLayer);
        // The figures stand 2.03 units apart, so eight of them reach from X = -7.1 to 7.11. Every
        // second one is 0.2 higher, and the remainder gives irregular angles between -12 and 11:
        // the first four get -12, 1, -10 and 3.
        for (var i = 0; i < arena.ForegroundAudience.Length; i++)
            AddKorvu(
                arena.ForegroundAudience[i], new(-7.1f + i * 2.03f, -4.05f + i % 2 * 0.2f, -8.1f),
                angle: i * 37 % 24 - 12, size: 1.34f,
                KorvuAnimationType.Idle, animationTime: 0.2f * i, ForegroundAudienceLayer);
    }

    void AddKorvu(Korvu_LocalData appearance, Vector3 position, float angle, float size,
        KorvuAnimationType animation, float animationTime, int layer)
    {
        var korvu = KorvuModel.CreateTemplate(KorvuAreas.MainMenu, startingState: KorvuAnimationType.None)
            .Instantiate<KorvuController>();
        (korvu.Object.LocalPosition, korvu.Object.LocalScale) = (position, new(size));
        korvu.Object.LocalRotation = Angles.ToRotation(new(10, 0, 0)) * Angles.ToRotation(new(0, angle, 0));
        TraitMeshes.PrepareFor(appearance).Wait();
        korvu.KorvuBuilderManager.BuildFullKorvu(appearance, force: false);
        RunSeconds(0.15f);
        korvu.korvuAnimationController.PlayAnimation(animation, subState: 0, uniqueSubState: true);
        RunSeconds(animationTime);
        foreach (var part in korvu.Object.GetAllInChildren<Renderer>(includeInactive: true))
            part.Object.Layer = layer;
        // RunSeconds advances the whole world, so a running animator would leave its pose while
        // later figures are prepared.
        foreach (var animator in korvu.Object.GetAllInChildren<Animator>())
            animator.Enabled = false;
    }

    /// <summary>
    /// Advances the world in steps of at most 1/60 second: 0.37 seconds are 22 full steps and one
    /// of about 0.003. The limit of 0.001 drops what rounding leaves over, and 0 seconds run no
    /// frame.
    /// </summary>
    void RunSeconds(float seconds)
    {
        for (; seconds > 0.001f; seconds -= 1 / 60f)
            world.RunFrame(MathF.Min(seconds, 1 / 60f));
    }

    /// <summary>
    /// Rendering at 5120 x 3200 and shrinking to 2560 x 1600 smooths the edges. The caller must
    /// dispose the result.
    /// </summary>
    SKBitmap RenderLayer(int layer)
    {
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

    SKBitmap Compose(SKBitmap nearPicture, SKBitmap farPicture, SKBitmap distantAudiencePicture,
        SKBitmap? foregroundAudiencePicture)
    {
        var picture = new SKBitmap(
            new SKImageInfo((int)ArenaLayout.PictureArea.Width, (int)ArenaLayout.PictureArea.Height,
                SKImageInfo.PlatformColorType, SKAlphaType.Opaque));
        using var canvas = new SKCanvas(picture);
        canvas.Translate(-ArenaLayout.Left, -ArenaLayout.Top);
        var (backgroundPainter, foregroundPainter) =
            (new SceneryPainter(canvas, farProps.Lights), new SceneryPainter(canvas, nearProps.Lights));
        using (var vividPaint = new SKPaint { ColorFilter = CreateSaturationFilter(1.14f) })
        {
            // Everything drawn up to the matching Restore is collected and becomes more vivid as a
            // whole. The foreground audience and the vignette come later and keep their colours.
            canvas.SaveLayer(vividPaint);
            arena.DrawBackground(backgroundPainter);
            // The opacity is appended as text, so BottomFadeColor must be a plain "#RRGGBB"
            // without a slash.
            backgroundPainter.VerticalGradient(
                topY: 560, bottomY: 600, arena.BottomFadeColor + "/0", arena.BottomFadeColor);
            DrawPicture(farPicture, CreateHazeFilter(arena.FarHazeColor), blur: 0.9f);
            arena.DrawHazeBehindAudience(backgroundPainter);
            DrawPicture(distantAudiencePicture, CreateHazeFilter(arena.AudienceHazeColor), blur: 0.6f);
            arena.DrawSceneryInFrontOfAudience(backgroundPainter);
            // If the arena has a DimAreaTint, this draws the dim version, and the lit parts go on
            // top of it. Otherwise it is the lit version already.
            DrawPicture(nearPicture, CreateTintFilter(arena.DimAreaTint ?? arena.LitAreaTint));
            if (arena.DimAreaTint is not null)
                DrawLitParts();
            arena.DrawLightEffects(foregroundPainter);
            foregroundPainter.Glow(x: 800, y: 400, radius: 800, "#FFF0C0/16", "#FFE8B0/6", "#FFE8B0/0")
                .VerticalGradient(
                    topY: 790, bottomY: 1080, arena.BottomFadeColor + "/0", arena.BottomFadeColor + "/60");
            canvas.Restore();
        }
        if (foregroundAudiencePicture is not null)
        {
            // A golden copy that is drawn 4 pixels higher leaves a golden edge above the figures.
            var goldFilter =
                SKColorFilter.CreateBlendMode(ArenaLayout.ParseColor("#F2A04E/75"), SKBlendMode.SrcIn);
            canvas.Translate(0, -4);
            DrawPicture(foregroundAudiencePicture, goldFilter, blur: 1.2f);
            canvas.Translate(0, 4);
            DrawPicture(foregroundAudiencePicture, CreateTintFilter(new(0.36f, 0.22f, 0.4f)));
        }
        foregroundPainter.Vignette(arena.CornerFadeColor ?? arena.BottomFadeColor + "/50");
        return picture;

        // DstIn would erase everything outside the mask, so the lit picture gets a layer of its
        // own. The first Restore cuts it to the opacity of the mask, and the second puts what is
        // left over the dim picture.
        void DrawLitParts()
        {
            canvas.SaveLayer();
            DrawPicture(nearPicture, CreateTintFilter(arena.LitAreaTint));
            using var maskPaint = new SKPaint { BlendMode = SKBlendMode.DstIn };
            canvas.SaveLayer(maskPaint);
            arena.PaintLightMask(new LightMask(canvas));
            canvas.Restore();
            canvas.Restore();
        }

        // Disposes the filter, so each call needs a new one. Drawing at Left and Top cancels the
        // shift of the canvas and puts the layer exactly on the bitmap.
        void DrawPicture(SKBitmap layerPicture, SKColorFilter? filter, float blur = 0)
        {
            using var blurFilter = blur > 0 ? SKImageFilter.CreateBlur(blur, blur) : null;
            using var paint = new SKPaint { ColorFilter = filter, ImageFilter = blurFilter };
            canvas.DrawBitmap(layerPicture, ArenaLayout.Left, ArenaLayout.Top, default(SKSamplingOptions), paint);
            filter?.Dispose();
        }
    }

    /// <summary>
    /// SrcATop lays the colour over the picture but keeps the picture's opacity, so empty parts
    /// stay clear. An opacity of 40 mixes 40 percent haze with 60 percent picture, and 0 changes
    /// nothing.
    /// </summary>
    static SKColorFilter? CreateHazeFilter(string color) =>
        SKColorFilter.CreateBlendMode(ArenaLayout.ParseColor(color), SKBlendMode.SrcATop);

    static SKColorFilter CreateTintFilter(Color color) =>
        SKColorFilter.CreateColorMatrix(
            [color.R, 0, 0, 0, 0, 0, color.G, 0, 0, 0, 0, 0, color.B, 0, 0, 0, 0, 0, 1, 0]);

    /// <summary>
    /// The three weights add up to 1, and so does each row of the matrix, which leaves greys
    /// unchanged. For 1.14 the first row is 1.098, -0.0826 and -0.0154.
    /// </summary>
    static SKColorFilter CreateSaturationFilter(float saturation)
    {
        var (r, g, b) = (0.3f * (1 - saturation), 0.59f * (1 - saturation), 0.11f * (1 - saturation));
        return SKColorFilter.CreateColorMatrix([r + saturation, g, b, 0, 0, r, g + saturation, b, 0, 0, r, g,
            b + saturation, 0, 0, 0, 0, 0, 1, 0]);
    }
}
