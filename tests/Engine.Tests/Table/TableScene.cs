/*
 * Builds a complete match table in the current world: camera, ground, props, two animals, two rows
 * of fighters and the hud. The constructor runs the whole build, and nearly every visible piece
 * made here ends in Show, which joins a mesh and a material on a new scene object. The table lies
 * around the origin at height 0 and the garden 0.9 below it, so props use y = -0.9 to stand on the
 * ground. Positions, scales and profiles depend on one another across the methods, so moving one
 * piece usually means adjusting its neighbours.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Korvu.Engine.Rendering;
using Korvu.Engine.Scenes;

namespace Korvu.Engine.Tests.Table;

/// <summary>A match as a player sees it, built from nothing but the engine: the measure of its looks and its speed.</summary>
sealed class TableScene
{
    static readonly CardPainter.Face[] Faces =
    [
        new("Alley Howler", "Battlecry: give your|pack +1 Attack.", 3, 3, 2, "wolf-howl", new(88, 128, 206)),
        new("Roundhouse", "Deal 3 damage.|Combo: deal 5.", 2, 0, 0, "high-kick", new(222, 92, 74)),
        new("Temple Hound", "Guardian", 4, 2, 6, "hound", new(104, 164, 88)),
        new("Ember Paw", "Frenzy: draw a card.", 5, 5, 4, "fire-punch", new(236, 130, 60)),
        new("Whirling Sticks", "Your fighters have|Speedy this turn.", 3, 0, 0, "nunchaku", new(160, 108, 206)),
    ];

    public TableScene()
    {
        // From a height of 11.2, a downward tilt of 43.5 degrees meets the table after 11.2 /
        // tan(43.5°), about 11.8 units. That is z = 0.2, so the view is centred on the space
        // between the fighter rows.
        Camera = new SceneObject("Camera") { LocalPosition = new(0, 11.2f, -11.6f), LocalAngles = new(43.5f, 0, 0) }.Add<Camera>();
        Camera.FieldOfView = 37;
        Camera.Lighting.ShadowRadius = 14;
        AddGround();
        AddProps();
        Pup.Make(new(-5.2f, 0, -1.6f), 30, Color.Parse("#EC964A"), Color.Parse("#FFECCE"), Color.Parse("#FAFAF6"), Color.Parse("#2B78D2"), pointed: false, 1.05f);
        Pup.Make(new(0, 0, 4.3f), 180, Color.Parse("#6FA9DC"), Color.Parse("#ECF4FA"), Color.Parse("#5A4A78"), Color.Parse("#E23E48"), pointed: true, 1.05f);
        // Each "with" makes a changed copy, so Faces keeps its own values for the hud below.
        // Entries 1 and 4 list zeros in Faces and therefore get Attack and Life here.
        AddFighters(1.15f, Faces[3] with { Icon = "bear-head" }, Faces[4] with { Icon = "ninja-heroic-stance", Attack = 4, Life = 3 }, Faces[1] with { Icon = "fox", Attack = 1, Life = 1 });
        AddFighters(-1.5f, Faces[0] with { Icon = "wolf-head" }, Faces[2], Faces[4] with { Icon = "fist", Attack = 4, Life = 3 });
        Hud.Build(Faces);
    }

    public Camera Camera { get; }

    /// <summary>A row of fighters on thick plates that lean towards the player.</summary>
    static void AddFighters(float z, params ReadOnlySpan<CardPainter.Face> fighters)
    {
        var plate = Shapes.Lathe("Plate", 32, [new(0, 0.1f), new(0.46f, 0.1f), new(0.5f, 0.05f), new(0.5f, -0.1f)]);
        for (var i = 0; i < fighters.Length; i++)
        {
            // The painting lambda below needs this local, because a lambda cannot capture a span.
            var face = fighters[i];
            var fighter = new SceneObject(face.Icon) { LocalPosition = new((i - (fighters.Length - 1) / 2f) * 2.05f, 0.76f, z), LocalAngles = new(50, 0, 0) };
            // The lathe turns its profile around the Y axis, so the plate is tipped by -90 degrees
            // to face the same way as the card. Its top then lies at 0.1 - 0.1 * 1.6 = -0.06, just
            // behind the face at -0.09; a thicker plate would cover the picture.
            Show("Plate", plate, new Material("Plate", Shader.Toon) { Color = Color.Parse("#6B4A63"), Shadow = Shadow.Cast, Outline = 0.03f }, new(0, 0, 0.1f), new(1.6f, 1.6f, 1.9f), fighter)
                .Object.LocalAngles = new(-90, 0, 0);
            // The 260 by 300 pixels and the scale of 1.85 by 2.13 have nearly the same ratio,
            // about 0.87. Change them together to keep the picture from being stretched.
            var picture = Texture.Paint(face.Name, 260, 300, canvas => new CardPainter(canvas).Fighter(face));
            Show("Face", Shapes.Card(), new Material("Face", Shader.Unlit) { MainTexture = picture, Blend = Blend.Transparent }, new(0, 0, -0.09f), new(1.85f, 2.13f, 1), fighter);
        }
    }

    static void AddGround()
    {
        Show("Garden", Shapes.Plane(), new Material("Garden", Shader.Unlit) { MainTexture = Pictures.Garden(), Shadow = Shadow.Receive },
            new(0, -0.9f, 2), new(46, 1, 46)).IsStill = true;
        Show("Board", Disc(), new Material("Board", Shader.Unlit) { MainTexture = Pictures.Board(), Shadow = Shadow.Receive },
            Vector3.Zero, new(17, 1, 11.2f)).IsStill = true;
        // The rim shares the board's scale, so both follow the same ellipse. It starts at radius
        // 0.488, inside the board's 0.5 and slightly below its surface, which leaves no gap at the
        // seam, and it ends at -0.95, just under the garden.
        var rim = Shapes.Lathe("Rim", 64,
            [new(0.488f, -0.02f), new(0.49f, 0.14f), new(0.5f, 0.22f), new(0.515f, 0.22f), new(0.525f, 0.12f), new(0.525f, -0.3f), new(0.525f, -0.3f), new(0.56f, -0.32f), new(0.56f, -0.32f), new(0.57f, -0.95f)]);
        Show("Rim", rim, new Material("Rim", Shader.Toon) { Color = Color.Parse("#A86B45"), Outline = 0.05f }, Vector3.Zero, new(17, 1, 11.2f)).IsStill = true;
    }

    static void AddProps()
    {
        // The props are all written into this one mesh with their places already applied, so a
        // single renderer shows them at the origin with a scale of one.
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
        // The bush colour depends on x alone: x = -7.6 gives 4.4 % 3 / 3, about 0.47 of the way to
        // the lighter green. Adding 12 keeps the remainder from going negative, so an x below -12
        // would leave the blend range.
        foreach (var (x, z, size) in new[] { (-7.6f, 7.2f, 1.2f), (7.9f, 6.6f, 1.3f), (-11.5f, 0f, 1.5f), (11.8f, -1f, 1.4f), (-3.2f, 9f, 1f), (3.4f, 9.2f, 1.1f), (-11f, -5f, 1.5f), (11f, -5.5f, 1.5f) })
            props.At(x, z, x * 40, size, -0.9f).Bush(Color.Lerp(leaf, Color.Parse("#9ED36A"), (x + 12) % 3 / 3));
        foreach (var (x, z, size) in new[] { (-8.6f, 5.4f, 1f), (9.2f, 5f, 0.8f), (-10.8f, -2.4f, 1.2f), (10.6f, 0.8f, 0.7f), (-2.2f, 7.8f, 0.8f), (11.4f, -3.2f, 1.1f) })
            props.At(x, z, x * 70, size, -0.9f).Rock();
        Show("Props", mesh, new Material("Props", Shader.Toon) { Shadow = Shadow.Cast, Outline = 0.045f }, Vector3.Zero, Vector3.One).IsStill = true;
    }

    /// <summary>A round piece of a picture.</summary>
    static Mesh Disc()
    {
        // A flat profile from the centre to radius 0.5 makes a circle one unit wide, which the
        // caller's scale stretches into the oval board.
        var disc = Shapes.Lathe("Disc", 64, [new(0, 0), new(0.5f, 0)]);
        // The span gives references into the list's own storage, so the vertices change in place;
        // the list must not grow or shrink during the loop. The picture is laid on from above: x
        // from -0.5 to 0.5 becomes u from 0 to 1, and z from 0.5 to -0.5 becomes v from 0 to 1.
        foreach (ref var vertex in CollectionsMarshal.AsSpan(disc.Vertices))
            vertex.Uv = new(vertex.Position.X + 0.5f, 0.5f - vertex.Position.Z);
        return disc;
    }

    /// <summary>
    /// Returns the renderer so that callers can go on to set IsStill or turn the object. Without a
    /// parent, position and scale count from the world's origin.
    /// </summary>
    static MeshRenderer Show(string name, Mesh mesh, Material material, Vector3 position, Vector3 scale, SceneObject? parent = null) =>
        new SceneObject(name, parent) { LocalPosition = position, LocalScale = scale }.Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material) = (mesh, material));
}
