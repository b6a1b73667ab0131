using Korvu.Engine.Effects;
using Korvu.Engine.Text;
using Korvu.Engine.Tweens;
using Korvu.Game.Creatures;
using Korvu.Game.Developer.Showroom;
using SkiaSharp;

namespace Korvu.Game.Startup;

/// <summary>
/// The splash screen. It shows the name of the game, and three creatures that jump onto the mat in front of the dojo.
/// </summary>
sealed class Splash : Component
{
    static readonly Sprite Petal = PaintPetal(0), BlurredPetal = PaintPetal(3);

    TextMesh message = null!;
    Bar progressBar = null!;
    Texture yard = null!;

    public static void Build(SceneObject root)
    {
        var camera = new SceneObject("Camera", root)
        {
            LocalPosition = new(0, 2.05f, -7.7f), LocalAngles = new(3.2f, 0, 0),
        }.Add<Camera>();
        // This camera draws over the next scene, but below the loading screen.
        (camera.FieldOfView, camera.RenderOrder, camera.LayerMask) = (32, 10, 1u << Layers.Default);
        (camera.TopColor, camera.BottomColor) = (Color.Parse("#C0684C"), Color.Parse("#8E5A50"));

        const float yardHeight = 10.4f;
        var yard = SplashPicture.CreateYardTexture();
        AddMesh("Yard", root, Shapes.VerticalPlane(), new Material("Yard", Shader.Unlit)
        {
            MainTexture = yard,
        }, new(0, 1.1f, 10), new(yardHeight * SplashPicture.Width / SplashPicture.Height, yardHeight, 1));
        AddDisc(root, 3.26f, -0.03f, "#A9573A", 0.02f);
        AddDisc(root, 2.95f, 0, "#EFC585", 0);
        AddDisc(root, 2.4f, 0.006f, "#DB5744", 0);
        AddDisc(root, 2.28f, 0.012f, "#F8E0B2", 0);
        new SceneObject("Wind", root) { LocalPosition = new(-1, 2.2f, -1.5f) }.Add<ParticleSystem>(static wind =>
        {
            (wind.Loops, wind.IsPrewarmed, wind.ParticlesPerSecond, wind.Lifetime, wind.Speed) =
                (true, true, 7, (4, 7), 0);
            (wind.Shape, wind.Size, wind.Spin, wind.Angle) =
                (ParticleShapes.Box(new(11, 4.5f, 5)), (0.06f, 0.15f), (-140, 140), (0, 360));
            (wind.Gravity, wind.DriftSpeed, wind.Drag) = (new(0.85f, -0.3f, 0), 0.3f, 0.9f);
            (wind.Pictures, wind.Colors) =
                ([Petal, Petal, Petal, BlurredPetal], [Color.White, Color.Parse("#FFB4C6"), Color.Parse("#FF8FA8")]);
            wind.ColorOverLife = new((0, Color.Clear), (0.15f, Color.White), (0.8f, Color.White), (1, Color.Clear));
        });
        var splash = root.Add<Splash>();
        splash.yard = yard;

        // The splash camera also draws the texts, so that the loading screen can cover them.
        var canvas = new SceneObject("Canvas", root)
            .Add<Canvas>(newCanvas =>
                (newCanvas.Mode, newCanvas.Camera, newCanvas.CameraDistance, newCanvas.SortingOrder) =
                (CanvasMode.Camera, camera, 1, 2));
        canvas.Object.Add<CanvasScaler>();
        var title = canvas.Object.AddCustomPainting(SplashPicture.PaintTitle, 60, "Title");
        title.Area.Place(new(0.5f, 1), new(0, -30), new(1240, 330), new(0.5f, 1));
        Tween.Start(title.Object, 0.7f, amount => title.Object.LocalScale = new(0.6f + 0.4f * amount))
            .WithEase(Ease.OutBack);
        AddLabel("", 30, new(1, 0), new(-36, 22)).Object.Add<Quorvell.VersionNumber>();
        splash.progressBar = canvas.Object.AddBar(Tone.Gold);
        splash.progressBar.Area.Place(new(0.5f, 0), new(0, 34), new(640, 40), new(0.5f, 0));
        splash.message = AddLabel("", 34, new(0.5f, 0), new(0, 84));

        TextMesh AddLabel(string text, float size, Vector2 anchor, Vector2 position) =>
            new SceneObject("Label", canvas.Object).Add<TextMesh>(label =>
            {
                (label.Text, label.Size, label.Material, label.Font) =
                    (text, size, TextMaterial.Stroked, Font.ExtraBold);
                label.Alignment = anchor.X == 1 ? TextAlignment.BottomRight : TextAlignment.Top;
                label.RectTransform.Place(anchor, position, new(1400, size * 1.3f), anchor);
            });
    }

    [Exhibit("title")]
    static void Title(ExhibitRoom room)
    {
        room.Camera.Enabled = false;
        Build(new SceneObject("Splash"));
    }

    protected override void Start() => AddCreatures().Forget();

    protected override void OnDestroy() => yard.Dispose();

    async Task AddCreatures()
    {
        var (caramel, snow, ginger) =
            (SplashCreature.Load("caramel", Mood.Joy), SplashCreature.Load("snow", Mood.Effort),
                SplashCreature.Load("ginger", Mood.Joy));
        await Task.WhenAll(caramel, snow, ginger);
        if (!this.IsAlive())
            return;
        SplashCreature.Add(Object, snow.Result, new(-1.6f, 0, 0.3f), 0.15f);
        SplashCreature.Add(Object, ginger.Result, new(1.6f, 0, 0.2f), 0.3f);
        SplashCreature.Add(Object, caramel.Result, new(0, 0, -0.7f), 0, 1.08f);
    }

    protected override void Update()
    {
        var loadedShare = ServiceProvider.PercentServicesLoaded;
        message.Text = ServerService.ConnectionProblem is { Length: > 0 } problem
            ? problem : GetProgressText(loadedShare);
        progressBar.Amount += (loadedShare - progressBar.Amount) * MathF.Min(1, Time.Delta * 6);
    }

    /// <summary>Returns no text at first, while the translations may still be loading.</summary>
    static string GetProgressText(float loadedShare) => loadedShare == 0 ? ""
        : LocManager.GetTextViaLocHashID(loadedShare < 1 ? LocIDs.Splash_Sweeping : LocIDs.Splash_Opening);

    static void AddDisc(SceneObject root, float radius, float top, string color, float outline) => AddMesh("Disc", root,
        Shapes.Lathe("Disc", 72, [new(0, top), new(radius, top), new(radius, top), new(radius + 0.05f, top - 0.05f),
            new(radius + 0.05f, -1.6f)]),
        new(color, Shader.Toon) { Color = Color.Parse(color), OutlineWidth = outline, Shadow = ShadowMode.Receive },
        new(0, 0, 0.1f), Vector3.One);

    static void AddMesh(string name, SceneObject root, Mesh mesh, Material material, Vector3 position, Vector3 scale) =>
        new SceneObject(name, root) { LocalPosition = position, LocalScale = scale }
            .Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material, renderer.IsStatic) =
                (mesh, material, true));

    static Sprite PaintPetal(float blur) => new(40, 32, canvas =>
    {
        using var shape = SKPath.ParseSvgPathData("M6 17 C12 6 28 6 34 14 C28 24 14 26 6 17 Z");
        using var blurFilter = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null;
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White, MaskFilter = blurFilter };
        canvas.DrawPath(shape, paint);
    });
}
