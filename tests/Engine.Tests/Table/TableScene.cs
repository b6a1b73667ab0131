using System.Numerics;
using System.Runtime.InteropServices;
using Korvu.Engine.Rendering;
using Korvu.Engine.Scenes;

namespace Korvu.Engine.Tests.Table;

/// <summary>A match as a player sees it, built from nothing but the engine: the measure of its looks and its speed.</summary>
sealed class TableScene
{
    public TableScene()
    {
        Camera = new SceneObject("Camera") { LocalPosition = new(0, 11.2f, -11.6f), LocalAngles = new(43.5f, 0, 0) }.Add<Camera>();
        Camera.FieldOfView = 37;
        Camera.Lighting.ShadowRadius = 14;
        AddGround();
        AddProps();
        Pup.Make(new(-5.2f, 0, -1.6f), 30, Color.Parse("#EC964A"), Color.Parse("#FFECCE"), Color.Parse("#FAFAF6"), Color.Parse("#2B78D2"), pointed: false, 1.05f);
        Pup.Make(new(0, 0, 4.3f), 180, Color.Parse("#6FA9DC"), Color.Parse("#ECF4FA"), Color.Parse("#5A4A78"), Color.Parse("#E23E48"), pointed: true, 1.05f);
    }

    public Camera Camera { get; }

    static void AddGround()
    {
        Show("Garden", Shapes.Plane(), new Material("Garden", Shader.Unlit) { MainTexture = Pictures.Garden(), Shadow = Shadow.Receive },
            new(0, -0.9f, 2), new(46, 1, 46));
        Show("Board", Disc(), new Material("Board", Shader.Unlit) { MainTexture = Pictures.Board(), Shadow = Shadow.Receive },
            Vector3.Zero, new(17, 1, 11.2f));
        var rim = Shapes.Lathe("Rim", 64,
            [new(0.488f, -0.02f), new(0.49f, 0.14f), new(0.5f, 0.22f), new(0.515f, 0.22f), new(0.525f, 0.12f), new(0.525f, -0.3f), new(0.525f, -0.3f), new(0.56f, -0.32f), new(0.56f, -0.32f), new(0.57f, -0.95f)]);
        Show("Rim", rim, new Material("Rim", Shader.Toon) { Color = Color.Parse("#A86B45"), Outline = 0.05f }, Vector3.Zero, new(17, 1, 11.2f));
    }

    static void AddProps()
    {
        var mesh = new Mesh("Props");
        var props = new Props(mesh);
        var (pink, leaf) = (Color.Parse("#FF9FB8"), Color.Parse("#5FB36A"));
        props.At(-9.5f, 7.5f, y: -0.9f, size: 1.5f).Tree(pink);
        props.At(9.8f, 8f, 40, 1.6f, -0.9f).Tree(pink);
        props.At(-5.4f, 8.4f, y: -0.9f, size: 1.2f).Lantern();
        props.At(5.4f, 8.4f, y: -0.9f, size: 1.2f).Lantern();
        props.At(0, 10.5f, y: -0.9f, size: 1.3f).Fence(34);
        props.At(9.9f, 3.2f, -35, 1.1f, -0.9f).Drum();
        props.At(-10.3f, 2.6f, 10, 1.1f, -0.9f).Banner(Color.Parse("#E8634F"));
        foreach (var (x, z, size) in new[] { (-7.6f, 7.2f, 1.2f), (7.9f, 6.6f, 1.3f), (-11.5f, 0f, 1.5f), (11.8f, -1f, 1.4f), (-3.2f, 9f, 1f), (3.4f, 9.2f, 1.1f), (-11f, -5f, 1.5f), (11f, -5.5f, 1.5f) })
            props.At(x, z, x * 40, size, -0.9f).Bush(Color.Lerp(leaf, Color.Parse("#9ED36A"), (x + 12) % 3 / 3));
        foreach (var (x, z, size) in new[] { (-8.6f, 5.4f, 1f), (9.2f, 5f, 0.8f), (-10.8f, -2.4f, 1.2f), (10.6f, 0.8f, 0.7f), (-2.2f, 7.8f, 0.8f), (11.4f, -3.2f, 1.1f) })
            props.At(x, z, x * 70, size, -0.9f).Rock();
        Show("Props", mesh, new Material("Props", Shader.Toon) { Shadow = Shadow.Cast, Outline = 0.045f }, Vector3.Zero, Vector3.One);
    }

    /// <summary>A round piece of a picture.</summary>
    static Mesh Disc()
    {
        var disc = Shapes.Lathe("Disc", 64, [new(0, 0), new(0.5f, 0)]);
        foreach (ref var vertex in CollectionsMarshal.AsSpan(disc.Vertices))
            vertex.Uv = new(vertex.Position.X + 0.5f, 0.5f - vertex.Position.Z);
        return disc;
    }

    static MeshRenderer Show(string name, Mesh mesh, Material material, Vector3 position, Vector3 scale) =>
        new SceneObject(name) { LocalPosition = position, LocalScale = scale }.Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material) = (mesh, material));
}
