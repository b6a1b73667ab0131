/*
 * Shows the title, a row of falling Korvu and the loading progress while the services load. Build
 * creates the whole scene under a root object and adds this component to it last but for the
 * canvas, whose label and bar it then stores in the component. Start loads the Korvu pictures in
 * the background, so the rest is visible before they arrive. Update copies the loading state into
 * the label and the bar in each frame, and OnDestroy frees the yard texture.
 */
using Korvu.Engine.Effects;
using Korvu.Engine.Text;
using Korvu.Engine.Tweens;
using Korvu.Game.Creatures;
using Korvu.Game.Developer.Showroom;
using SkiaSharp;

namespace Korvu.Game.Startup;

sealed class Splash : Component
{
    /// <summary>
    /// Static, so the pictures are painted once and shared by later splash screens. OnDestroy must
    /// therefore not dispose them.
    /// </summary>
    static readonly Sprite Petal = PaintPetal(blur: 0), BlurredPetal = PaintPetal(blur: 3);

    /// <summary>
    /// Update uses the label and the bar without a null check, so Build has to set both before the
    /// first frame.
    /// </summary>
    TextMesh statusLabel = null!;
    Bar progressBar = null!;
    Texture yardTexture = null!;

    public static void Build(SceneObject root)
    {
        var camera = new SceneObject("Camera", root)
        {
            LocalPosition = new(0, 2.05f, -7.7f), LocalAngles = new(3.2f, 0, 0),
        }.Add<Camera>();
        (camera.FieldOfView, camera.RenderOrder, camera.LayerMask) = (32, 10, 1u << Layers.Default);
        (camera.TopColor, camera.BottomColor) = (Color.Parse("#C0684C"), Color.Parse("#8E5A50"));

        // The width follows from the picture's proportions: 10.4 * 2600 / 1080 is about 25 units.
        // Changing the height alone does not distort the yard.
        const float yardHeight = 10.4f;
        var yardTexture = SplashPicture.CreateYardTexture();
        AddMesh("Yard", root, Shapes.VerticalPlane(), new Material("Yard", Shader.Unlit)
        {
            MainTexture = yardTexture,
        }, new(0, 1.1f, 10), new(yardHeight * SplashPicture.YardWidth / SplashPicture.YardHeight, yardHeight, 1));
        // The discs become smaller and their tops slightly higher, so each leaves a ring of the
        // one below visible. The last two, with radii of 2.4 and 2.28, leave a red ring 0.12 wide.
        // Equal heights would make the surfaces flicker through each other.
        AddDisc(root, radius: 3.26f, topY: -0.03f, "#A9573A", outlineWidth: 0.02f);
        AddDisc(root, radius: 2.95f, topY: 0, "#EFC585", outlineWidth: 0);
        AddDisc(root, radius: 2.4f, topY: 0.006f, "#DB5744", outlineWidth: 0);
        AddDisc(root, radius: 2.28f, topY: 0.012f, "#F8E0B2", outlineWidth: 0);
        new SceneObject("Wind", root) { LocalPosition = new(-1, 2.2f, -1.5f) }.Add<ParticleSystem>(static petals =>
        {
            (petals.Loops, petals.IsPrewarmed, petals.ParticlesPerSecond, petals.Lifetime, petals.Speed) =
                (true, true, 7, (4, 7), 0);
            (petals.EmissionShape, petals.Size, petals.Spin, petals.Angle) =
                (EmissionShapes.Box(new(11, 4.5f, 5)), (0.06f, 0.15f), (-140, 140), (0, 360));
            (petals.Acceleration, petals.SwaySpeed, petals.Drag) = (new(0.85f, -0.3f, 0), 0.3f, 0.9f);
            (petals.Pictures, petals.Colors) =
                ([Petal, Petal, Petal, BlurredPetal], [Color.White, Color.Parse("#FFB4C6"), Color.Parse("#FF8FA8")]);
            // Petals fade in and out instead of popping up. One that lives for 5 seconds fades in
            // for 0.75 seconds and fades out during its last second.
            petals.ColorOverLife = new((0, Color.Clear), (0.15f, Color.White), (0.8f, Color.White), (1, Color.Clear));
        });
        var splash = root.Add<Splash>();
        // The component owns the texture from here on and disposes it in OnDestroy.
        splash.yardTexture = yardTexture;

        // An overlay canvas would stay in front of PNL_Loading, which later covers this splash screen.
        var canvas = new SceneObject("Canvas", root)
            .Add<Canvas>(newCanvas =>
                (newCanvas.Mode, newCanvas.Camera, newCanvas.CameraDistance, newCanvas.SortingOrder) =
                (CanvasMode.Camera, camera, 1, 2));
        canvas.Object.Add<CanvasScaler>();
        var title = canvas.Object.AddCustomPainting(SplashPicture.PaintTitle, overhang: 60, "Title");
        title.Area.Place(new(0.5f, 1), new(0, -30), new(1240, 330), new(0.5f, 1));
        // The title grows from 0.6 to its full size. OutBack briefly exceeds 1 before it settles:
        // an amount of 1.1 gives a scale of 1.04.
        Tween.Start(title.Object, 0.7f, amount => title.Object.LocalScale = new(0.6f + 0.4f * amount))
            .WithEase(Ease.OutBack);
        AddLabel(size: 30, new(1, 0), new(-36, 22)).Object.Add<Quorvell.VersionNumber>();
        splash.progressBar = canvas.Object.AddBar(Tone.Gold);
        splash.progressBar.Area.Place(new(0.5f, 0), new(0, 34), new(640, 40), new(0.5f, 0));
        splash.statusLabel = AddLabel(size: 34, new(0.5f, 0), new(0, 84));

        TextMesh AddLabel(float size, Vector2 anchor, Vector2 position) =>
            new SceneObject("Label", canvas.Object).Add<TextMesh>(label =>
            {
                (label.FontSize, label.Material, label.Font) = (size, TextMaterial.Stroked, Font.ExtraBold);
                // Only the version number is anchored at the right edge, with an X of exactly 1.
                // The status label has 0.5 and is centered.
                label.Alignment = anchor.X == 1 ? TextAlignment.BottomRight : TextAlignment.Top;
                label.RectTransform.Place(anchor, position, new(1400, size * 1.3f), anchor);
            });
    }

    [Exhibit("title")]
    static void SplashScreen(ExhibitWithoutServer room)
    {
        // Build brings its own camera, so the one of the room has to be off.
        room.Camera.Enabled = false;
        Build(new SceneObject("Splash"));
    }

    /// <summary>
    /// Start cannot wait for the task, so the Korvu are added in a later frame.
    /// </summary>
    protected override void Start() => AddKorvu().Forget();

    protected override void OnDestroy() => yardTexture.Dispose();

    async Task AddKorvu()
    {
        // All three loads start before the first await and can overlap, so the wait is about as
        // long as the slowest one and not the sum.
        var (caramelTask, snowTask, gingerTask) =
            (SplashKorvu.LoadTextures("caramel", Mood.Joy), SplashKorvu.LoadTextures("snow", Mood.Effort),
                SplashKorvu.LoadTextures("ginger", Mood.Joy));
        await Task.WhenAll(caramelTask, snowTask, gingerTask);
        // The splash screen may have been destroyed during the wait. Nothing may be added to it
        // then.
        if (!this.IsAlive())
            return;
        // The delays count from the same moment. With a fall of 0.36 seconds, caramel lands first,
        // snow after 0.51 seconds and ginger after 0.66.
        SplashKorvu.Add(Object, snowTask.Result, new(-1.6f, 0, 0.3f), delay: 0.15f);
        SplashKorvu.Add(Object, gingerTask.Result, new(1.6f, 0, 0.2f), delay: 0.3f);
        SplashKorvu.Add(Object, caramelTask.Result, new(0, 0, -0.7f), delay: 0, size: 1.08f);
    }

    protected override void Update()
    {
        // Despite its name, the value is used as a share from 0 to 1, not as a percentage up to
        // 100.
        var loadedShare = ServiceProvider.PercentServicesLoaded;
        statusLabel.Text = ServerService.ConnectionProblemMessage is { Length: > 0 } problem
            ? problem : GetProgressText(loadedShare);
        // The bar closes a part of the gap in each frame, about a tenth at 60 frames per second.
        // The limit of 1 keeps it from overshooting when a frame takes longer than a sixth of a
        // second.
        progressBar.Amount += (loadedShare - progressBar.Amount) * MathF.Min(1, Time.Delta * 6);
    }

    static string GetProgressText(float loadedShare) => loadedShare switch
    {
        // Until the first service has loaded, the translations may be missing.
        0 => "",
        < 1 => LocManager.GetTextViaLocHashID(LocIDs.Splash_Sweeping),
        _ => LocManager.GetTextViaLocHashID(LocIDs.Splash_Opening),
    };

    /// <summary>
    /// The points are the disc's profile from the center outwards. A radius of 2.95 with the top at
    /// 0 is flat up to 2.95, slopes down to 3 at a height of -0.05, and then drops straight to
    /// -1.6.
    /// </summary>
    static void AddDisc(SceneObject root, float radius, float topY, string color, float outlineWidth) =>
        AddMesh("Disc", root,
            Shapes.Lathe("Disc", 72, [new(0, topY), new(radius, topY), new(radius, topY),
                new(radius + 0.05f, topY - 0.05f), new(radius + 0.05f, -1.6f)]),
            new(color, Shader.Toon)
            {
                Color = Color.Parse(color), OutlineWidth = outlineWidth, Shadow = ShadowMode.Receive,
            },
            new(0, 0, 0.1f), Vector3.One);

    /// <summary>
    /// Marks the mesh as static, so it suits only scenery that stays where it is.
    /// </summary>
    static void AddMesh(string name, SceneObject root, Mesh mesh, Material material, Vector3 position, Vector3 scale) =>
        new SceneObject(name, root) { LocalPosition = position, LocalScale = scale }
            .Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material, renderer.IsStatic) =
                (mesh, material, true));

    /// <summary>
    /// The shape spans 6 to 34 of the 40 pixels in width, which leaves a margin for the blur. It is
    /// white so that the particle system's colors can tint it.
    /// </summary>
    static Sprite PaintPetal(float blur) => new(40, 32, canvas =>
    {
        using var shape = SKPath.ParseSvgPathData("M6 17 C12 6 28 6 34 14 C28 24 14 26 6 17 Z");
        // Without a blur the filter is null, which `using` accepts and which leaves the edges
        // sharp.
        using var blurFilter = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null;
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White, MaskFilter = blurFilter };
        canvas.DrawPath(shape, paint);
    });
}
