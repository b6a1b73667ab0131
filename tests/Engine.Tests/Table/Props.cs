/*
 * Builds garden objects out of a few shared shapes, all appended to the one mesh passed in. At
 * sets the place, turn and size for what follows and returns the same object, so a call reads as
 * At and then a body such as Lantern or Tree. Each body is a list of Add calls in its own
 * coordinates, with the ground at height 0. Add transforms a shape, appends it and shades the new
 * vertices. The place stays in force until the next At.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Korvu.Engine.Rendering;
using Korvu.Engine.Scenes;

namespace Korvu.Engine.Tests.Table;

/// <summary>Collects simple bodies in one mesh, so that a whole garden is one draw.</summary>
sealed class Props(Mesh mesh)
{
    static readonly Mesh Ball = Shapes.Ball(12), Block = Shapes.Box(Vector3.One, 0.08f), Plank = Shapes.Box(Vector3.One, 0.02f);
    /// <summary>
    /// The profile has a radius of 0.5 and runs from 0.5 down to -0.5, so a post's size in Add is
    /// its real width and height.
    /// </summary>
    static readonly Mesh Post = Shapes.Lathe("Post", 8, [new(0, 0.5f), new(0.46f, 0.5f), new(0.5f, 0.46f), new(0.5f, -0.5f)]);
    static readonly Mesh Roof = Shapes.Lathe("Roof", 4, [new(0, 0.5f), new(0.1f, 0.42f), new(0.42f, -0.1f), new(0.7f, -0.3f), new(0.7f, -0.3f), new(0.66f, -0.5f), new(0.66f, -0.5f), new(0, -0.5f)]);
    static readonly Color Stone = Color.Parse("#A9A3B8"), Wood = Color.Parse("#8E5F42"), Coral = Color.Parse("#E8634F"), Glow = Color.Parse("#FFE08A");

    Matrix4x4 place = Matrix4x4.Identity;

    public Props At(float x, float z, float turn = 0, float size = 1, float y = 0)
    {
        // Matrices apply from left to right: scale and turn act around the body's own origin
        // before it is moved. Another order would swing or scale the position as well.
        place = Matrix4x4.CreateScale(size) * Matrix4x4.CreateFromQuaternion(Angles.ToRotation(new(0, turn, 0))) * Matrix4x4.CreateTranslation(x, y, z);
        return this;
    }

    public void Lantern()
    {
        // The parts overlap a little to leave no gaps: the base ends at 0.24 and the post starts
        // at 0.2, the post ends at 0.9 and the slab starts at 0.87.
        Add(Block, new(0, 0.12f, 0), new(0.8f, 0.24f, 0.8f), Stone);
        Add(Post, new(0, 0.55f, 0), new(0.32f, 0.7f, 0.32f), Stone);
        Add(Block, new(0, 0.95f, 0), new(0.75f, 0.16f, 0.75f), Stone);
        Add(Block, new(0, 1.22f, 0), new(0.5f, 0.44f, 0.5f), Glow);
        foreach (var (x, z) in new[] { (-1, -1), (-1, 1), (1, 1), (1, -1) })
            Add(Plank, new(x * 0.25f, 1.22f, z * 0.25f), new(0.1f, 0.46f, 0.1f), Stone);
        // A roof with four sides looks the same every 90 degrees, so turning it by 45 swaps its
        // corners and flat sides.
        Add(Roof, new(0, 1.62f, 0), new(0.95f, 0.5f, 0.95f), Color.Parse("#7C7794"), new(0, 45, 0));
        Add(Ball, new(0, 1.92f, 0), new(0.2f, 0.24f, 0.2f), Stone);
    }

    public void Tree(Color blossom)
    {
        Add(Post, new(0, 0.8f, 0), new(0.55f, 1.8f, 0.55f), Wood, new(0, 0, 6));
        Add(Post, new(0.4f, 1.9f, 0), new(0.3f, 1.2f, 0.3f), Wood, new(0, 0, -40));
        // Higher balls are mixed further towards white: none at height 2.2, the lowest here, and
        // 0.225 at 3.1.
        foreach (var (x, y, z, size) in new[] { (0f, 2.5f, 0f, 2f), (1.05f, 2.3f, 0.2f, 1.5f), (-1f, 2.2f, 0.1f, 1.5f), (0.2f, 2.2f, -0.95f, 1.5f), (-0.3f, 3.1f, 0.3f, 1.4f), (0.6f, 2.9f, -0.5f, 1.2f) })
            Add(Ball, new(x, y, z), new(size, size * 0.8f, size), Color.Lerp(blossom, Color.White, (y - 2.2f) * 0.25f));
    }

    public void Bush(Color leaf)
    {
        foreach (var (x, y, z, size) in new[] { (0f, 0.32f, 0f, 1f), (0.5f, 0.2f, 0.1f, 0.7f), (-0.5f, 0.22f, -0.05f, 0.75f), (0.1f, 0.2f, -0.4f, 0.7f) })
            Add(Ball, new(x, y, z), new(size, size * 0.85f, size), leaf);
    }

    public void Rock() => Add(Ball, new(0, 0.12f, 0), new(1, 0.6f, 0.75f), Stone, new(8, 0, 12));

    public void Fence(int posts)
    {
        // Posts are centred around 0: five stand from -0.68 to 0.68. Every fourth is 1.5 tall
        // around the same middle, so it rises 0.15 above the others and sinks 0.15 into the
        // ground.
        for (var i = 0; i < posts; i++)
            Add(Post, new((i - (posts - 1) / 2f) * 0.34f, 0.6f, 0), new(0.26f, i % 4 == 0 ? 1.5f : 1.2f, 0.26f), Color.Parse(i % 4 == 0 ? "#C9964F" : "#E0B768"));
        foreach (var y in new[] { 0.4f, 0.9f })
            Add(Plank, new(0, y, -0.14f), new(posts * 0.34f, 0.14f, 0.1f), Wood);
    }

    public void Drum()
    {
        foreach (var x in new[] { -0.55f, 0.55f })
            Add(Block, new(x, 0.45f, 0), new(0.16f, 0.9f, 0.7f), Wood);
        // The quarter turn lays the post's height along z, so the 1.2 is the drum's depth, from
        // -0.6 to 0.6.
        Add(Post, new(0, 1, 0), new(1.5f, 1.2f, 1.5f), Coral, new(90, 0, 0));
        Add(Post, new(0, 1, -0.6f), new(1.3f, 0.1f, 1.3f), Color.Parse("#FFF0CF"), new(90, 0, 0));
        foreach (var z in new[] { -0.52f, 0.5f })
            Add(Post, new(0, 1, z), new(1.6f, 0.14f, 1.6f), Color.Parse("#4A3350"), new(90, 0, 0));
    }

    public void Banner(Color cloth)
    {
        Add(Post, new(0, 1.5f, 0), new(0.14f, 3, 0.14f), Wood);
        Add(Plank, new(0.42f, 2.75f, 0), new(1, 0.1f, 0.1f), Wood);
        // The cloth's top edge, 1.75 + 0.95 = 2.7, meets the underside of the crossbar.
        Add(Plank, new(0.5f, 1.75f, 0), new(0.75f, 1.9f, 0.05f), cloth);
        Add(Ball, new(0.5f, 2.05f, -0.04f), new(0.42f, 0.42f, 0.03f), Color.White);
        Add(Ball, new(0, 3.05f, 0), new(0.24f, 0.24f, 0.24f), Glow);
    }

    public void Post4(Color cap)
    {
        // The post reaches from -0.1 to 0.8, so its foot is sunk into the ground.
        Add(Post, new(0, 0.35f, 0), new(0.36f, 0.9f, 0.36f), Wood);
        Add(Ball, new(0, 0.85f, 0), new(0.46f, 0.34f, 0.46f), cap);
    }

    /// <summary>Adds a body that darkens towards the ground, as if other things stood around it.</summary>
    void Add(Mesh body, Vector3 position, Vector3 size, Color color, Vector3 angles = default)
    {
        // Remembers where the new vertices begin, so that the loop leaves earlier bodies alone.
        var start = mesh.Vertices.Count;
        mesh.Append(body, Matrix4x4.CreateScale(size) * Matrix4x4.CreateFromQuaternion(Angles.ToRotation(angles)) * Matrix4x4.CreateTranslation(position) * place, color);
        // The span gives direct access to the list's storage, so the list must not grow while the
        // loop runs.
        foreach (ref var vertex in CollectionsMarshal.AsSpan(mesh.Vertices)[start..])
        {
            // For an upright body at size 1 on the ground this is 0 at its foot and 1 at its top.
            // The colour starts a quarter of the way from the dark tint and is full at 0.75. The
            // height must not be 0, as it is the divisor.
            var height = Math.Clamp((vertex.Position.Y - (position.Y - size.Y / 2)) / size.Y, 0, 1);
            vertex.Color = Color.Lerp(color * Color.Parse("#C9B4D6"), color, 0.25f + height);
        }
    }
}
