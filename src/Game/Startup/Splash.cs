using System.Numerics;
using Korvu.Engine.Canvases;
using Korvu.Engine.Rendering;
using Korvu.Engine.Scenes;
using Korvu.Engine.Text;
using Korvu.Game.Backend;
using Korvu.Game.Creatures;
using Korvu.Game.Creatures.Assembly;
using Korvu.Game.Creatures.Modelling;
using Quorvell.GameFramework;
using SkiaSharp;

namespace Korvu.Game.Startup;

/// <summary>What shows while the game gets ready: its name, and a creature that leaps onto its plinth.</summary>
sealed class Splash : Component
{
    static readonly Korvu_LocalData Host = new()
    {
        fur = "Caramel", eyes = "Bright", mouth = "Grin", clothes = "Gi", headwear = "Headband", accessory = "Scarf",
    };

    TextMesh trouble = null!;
    SceneObject words = null!;

    public static void Build(SceneObject root)
    {
        var camera = new SceneObject("Camera", root) { LocalPosition = new(0, 1.87f, -6.9f), LocalAngles = new(4, 0, 0) }.Add<Camera>();
        camera.FieldOfView = 30;
        (camera.TopColor, camera.BottomColor) = (Color.Parse("#FFD98A"), Color.Parse("#F58E5B"));
        (camera.Lighting.ShadowCenter, camera.Lighting.ShadowRadius) = (new(0, 0.5f, 0), 2.6f);

        Show("Sun", root, Shapes.Card(), new Material("Sun", Shader.Unlit) { MainTexture = Sunburst(), Blend = Blend.Transparent }, new(0, 1.2f, 6),
            new(26, 26, 1));
        Show("Plinth", root, Shapes.Lathe("Plinth", 56,
            [new(0, 0), new(1.3f, 0), new(1.38f, -0.04f), new(1.42f, -0.13f), new(1.42f, -0.34f), new(1.36f, -0.42f), new(1.36f, -0.42f),
                new(1.26f, -0.46f), new(1.3f, -1.5f), new(0, -1.5f)]), Toon("#F7E3BE", 0.02f), default, Vector3.One);
        Show("Ring", root, Shapes.Lathe("Ring", 56, [new(0, 0.006f), new(1.1f, 0.006f), new(1.1f, 0.006f), new(1.1f, 0)]), Toon("#E2705A", 0),
            default, Vector3.One);
        Show("Mat", root, Shapes.Lathe("Mat", 56, [new(0, 0.012f), new(1, 0.012f), new(1, 0.012f), new(1, 0)]), Toon("#FBEFD2", 0), default,
            Vector3.One);
        var splash = root.Add<Splash>();

        var canvas = new SceneObject("Canvas", root).Add<Canvas>(made => made.Mode = CanvasMode.Overlay);
        canvas.Object.Add<CanvasScaler>();
        splash.words = canvas.Object;
        Label("KORVU", 230, new(0.5f, 1), new(0, 0), Color.Parse("#FFF6E0")).Arranged += Arch;
        Label("", 30, new(1, 0), new(-36, 22), Color.White).Object.Add<Quorvell.VersionNumber>();
        splash.trouble = Label("", 44, new(0.5f, 0), new(0, 60), Color.White);

        TextMesh Label(string text, float size, Vector2 corner, Vector2 position, Color color) => new SceneObject("Label", canvas.Object)
            .Add<TextMesh>(label =>
        {
            (label.Text, label.Size, label.Color, label.Material, label.Font) = (text, size, color, TextMaterial.Stroked, Font.ExtraBold);
            label.Alignment = corner.X == 1 ? TextAlignment.BottomRight : TextAlignment.Top;
            label.RectTransform.At(corner, position, new(1400, size * 1.3f), corner);
        });
    }

    /// <summary>Sets the letters of the title on a bow, and lets them glow from below.</summary>
    static void Arch(TextLayout title)
    {
        const float bow = 0.00016f;
        foreach (var letter in title.Characters)
        {
            var (positions, colors) = (title.Meshes[letter.MaterialIndex].Positions, title.Meshes[letter.MaterialIndex].Colors);
            var middle = new Vector3((letter.Left + letter.Right) / 2, letter.Baseline, 0);
            var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -2 * bow * middle.X);
            foreach (ref var corner in positions.AsSpan(letter.FirstVertex, 4))
                corner = middle + Vector3.Transform(corner - middle, turn) - new Vector3(0, bow * middle.X * middle.X, 0);
            colors[letter.FirstVertex] = colors[letter.FirstVertex + 3] = Color.Parse("#FFB43A");
        }
    }

    protected override void Start() => ShowHost().Forget();

    async Task ShowHost()
    {
        // The very first start models the creature, with every core. The player sees the title before that begins.
        await World.MainThread.NextFrame();
        await TraitMeshes.Prepare(Host);
        if (!this.IsAlive())
            return;
        var creature = KorvuModel.Template(KorvuAreas.MainMenu, startingState: GameEnums.KorvuAnimationType.PreBattleTransition)
            .Instantiate<KorvuController>(Object);
        creature.Object.LocalAngles = new(0, 180 + 14, 0);
        creature.KorvuBuilderManager.BuildFullKorvu(Host, force: false);
    }

    // What comes next covers the picture, but not the words above it.
    protected override void Update()
    {
        trouble.Text = ServerService.Trouble;
        words.SetActive(!GameFrameworkBootstrapper.FrameworkInitialised);
    }

    static void Show(string name, SceneObject root, Mesh mesh, Material material, Vector3 place, Vector3 scale) =>
        new SceneObject(name, root) { LocalPosition = place, LocalScale = scale }
            .Add<MeshRenderer>(made => (made.Mesh, made.Material) = (mesh, material));

    static Material Toon(string color, float outline) =>
        new(color, Shader.Toon) { Color = Color.Parse(color), Outline = outline, Shadow = Shadow.Receive };

    static Texture Sunburst() => Texture.Paint("Sunburst", 1024, 1024, canvas =>
    {
        using var paint = new SKPaint { IsAntialias = true };
        paint.Shader = SKShader.CreateRadialGradient(new(512, 512), 512, [new SKColor(255, 246, 205, 210), new SKColor(255, 246, 205, 0)],
            SKShaderTileMode.Clamp);
        const int rays = 14;
        using var path = new SKPathBuilder();
        for (var i = 0; i < rays; i++)
        {
            var (from, to) = (i * MathF.Tau / rays, (i + 0.5f) * MathF.Tau / rays);
            path.MoveTo(512, 512);
            path.LineTo(512 + 720 * MathF.Cos(from), 512 + 720 * MathF.Sin(from));
            path.LineTo(512 + 720 * MathF.Cos(to), 512 + 720 * MathF.Sin(to));
            path.Close();
        }
        using var drawn = path.Detach();
        canvas.DrawPath(drawn, paint);
    });
}
