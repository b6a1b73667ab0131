using System.Runtime.InteropServices;

namespace Korvu.Arenas;

/// <summary>
/// Builds the props of an arena, such as trees and lanterns. <see cref="At"/> sets a position, by default on the
/// ground, and the calls after it add props there.
/// </summary>
sealed partial class Props(Material material)
{
    static readonly Mesh CoarseBall = Shapes.Ball(8), Ball = Shapes.Ball(18);
    static readonly Mesh Plank = Shapes.Box(Vector3.One, 0.02f), Block = Shapes.Box(Vector3.One, 0.05f);
    static readonly Mesh Cylinder =
        Shapes.Lathe("Cylinder", 20, [new(0, 0.5f), new(0.46f, 0.5f), new(0.5f, 0.46f), new(0.5f, -0.5f)]);
    static readonly Mesh PagodaRoof = Shapes.Lathe(
        "Pagoda roof",
        4,
        [
            new(0, 0.5f),
            new(0.08f, 0.45f),
            new(0.3f, 0.1f),
            new(0.52f, -0.18f),
            new(0.72f, -0.3f),
            new(0.72f, -0.3f),
            new(0.7f, -0.42f),
            new(0.7f, -0.42f),
            new(0, -0.42f),
        ]);
    static readonly Mesh Cup = Shapes.Lathe(
        "Cup",
        24,
        [
            new(0, 0.86f),
            new(0.3f, 0.9f),
            new(0.34f, 1),
            new(0.38f, 1),
            new(0.36f, 0.78f),
            new(0.24f, 0.5f),
            new(0.07f, 0.4f),
            new(0.06f, 0.24f),
            new(0.2f, 0.16f),
            new(0.2f, 0.16f),
            new(0.2f, 0),
        ]);
    static readonly Mesh Pail = Shapes.Lathe(
        "Pail", 20,
        [new(0, 0.4f), new(0.4f, 0.42f), new(0.44f, 0.5f), new(0.5f, 0.5f), new(0.5f, 0.42f), new(0.36f, -0.5f)]);

    readonly List<Mesh> meshes = [new("Arena")];
    Matrix4x4 transform = Matrix4x4.Identity;
    readonly Random random = new(5);

    /// <summary>
    /// The lamps among the props, in screen pixels. <see cref="ScreenPainter"/> adds their light.
    /// </summary>
    public List<(SKPoint Position, float Size)> Lamps { get; } = [];

    void AddLamp(Vector3 at, float size)
    {
        var position = ArenaLayout.ToScreen(Vector3.Transform(at, transform), out var pixelsPerUnit);
        Lamps.Add((position, size * pixelsPerUnit));
    }

    static Color Hex(string hex) => Color.Parse(hex);

    public Props At(float x, float z, float turn = 0, float size = 1, float y = -1.6f)
    {
        transform =
            Matrix4x4.CreateScale(size)
            * Matrix4x4.CreateFromQuaternion(Angles.ToRotation(new(0, turn, 0)))
            * Matrix4x4.CreateTranslation(x, y, z);
        return this;
    }

    /// <summary>Sets a position that looks as if it were on the painted sea of the background.</summary>
    public Props AtSea(float x, float z, float size = 1) => At(x, z, 0, size, -1.7f - (z - 9) * 0.192f);

    public void Show(int layer)
    {
        foreach (var mesh in meshes)
            new SceneObject("Arena") { Layer = layer }.Add<MeshRenderer>(m => (m.Mesh, m.Material) = (mesh, material));
    }

    Mesh GetMeshWithRoomFor(int vertexCount)
    {
        if (meshes[^1].Vertices.Count + vertexCount > 60000)
            meshes.Add(new("Arena"));
        return meshes[^1];
    }

    /// <summary>Adds a shape. Its colour gets darker towards the bottom.</summary>
    public Props Add(Mesh shape, Vector3 position, Vector3 size, Color color,
        Vector3 angles = default, float bottomBrightness = 0.25f)
    {
        var mesh = GetMeshWithRoomFor(shape.Vertices.Count);
        var firstVertex = mesh.Vertices.Count;
        mesh.Append(
            shape,
            Matrix4x4.CreateScale(size)
                * Matrix4x4.CreateFromQuaternion(Angles.ToRotation(angles))
                * Matrix4x4.CreateTranslation(position)
                * transform,
            color);
        var newVertices = CollectionsMarshal.AsSpan(mesh.Vertices)[firstVertex..];
        var (bottom, top) = (float.MaxValue, float.MinValue);
        foreach (ref var vertex in newVertices)
            (bottom, top) = (MathF.Min(bottom, vertex.Position.Y), MathF.Max(top, vertex.Position.Y));
        foreach (ref var vertex in newVertices)
            vertex.Color = Color.Lerp(
                color * Hex("#B79AC6"), color,
                MathF.Min(1, bottomBrightness + (vertex.Position.Y - bottom) / MathF.Max(0.01f, top - bottom)));
        return this;
    }

    public Props Box(Vector3 at, Vector3 size, string color, Vector3 angles = default) =>
        Add(Block, at, size, Hex(color), angles);

    public Props Pole(Vector3 at, float radius, float height, string color, Vector3 angles = default) =>
        Add(Cylinder, at, new(radius * 2, height, radius * 2), Hex(color), angles);

    public Props Ellipsoid(Vector3 at, Vector3 size, Color color) => Add(Ball, at, size, color);

    public Props Ellipsoid(Vector3 at, Vector3 size, string color, Vector3 angles = default) =>
        Add(Ball, at, size, Hex(color), angles);

    /// <summary>
    /// Adds a curved surface. Both functions receive the position on it: across and down, from 0 to 1.
    /// </summary>
    Props Surface(int columns, int rows, Func<float, float, Vector3> point,
        Func<float, float, Color> color, Vector3 facing)
    {
        const float step = 0.002f;
        var mesh = new Mesh("Surface");
        Vector3 Normal(float u, float v) =>
            Vector3.Cross(point(u + step, v) - point(u - step, v), point(u, v + step) - point(u, v - step));
        var flip = Vector3.Dot(Normal(0.5f, 0.5f), facing) < 0;
        for (var i = 0; i <= columns; i++)
            for (var j = 0; j <= rows; j++)
            {
                var (u, v) = (i / (float)columns, j / (float)rows);
                var normal = Normal(u, v);
                normal = normal.LengthSquared() < 1e-14f ? facing : Vector3.Normalize(flip ? -normal : normal);
                var index = mesh.AddVertex(new Vertex(point(u, v), normal) { Color = color(u, v) });
                if (i == 0 || j == 0)
                    continue;
                var (a, b, c) = (index - rows - 2, index - rows - 1, index - 1);
                if (flip)
                {
                    mesh.AddTriangle(a, b, index);
                    mesh.AddTriangle(a, index, c);
                }
                else
                {
                    mesh.AddTriangle(a, index, b);
                    mesh.AddTriangle(a, c, index);
                }
            }
        GetMeshWithRoomFor(mesh.Vertices.Count).Append(mesh, transform);
        return this;
    }

    /// <summary>
    /// Adds a flat shape that faces the viewer. Straight lines from its middle to all its corners must lie inside it.
    /// </summary>
    Props FlatShape(Vector3 at, float size, Color color, float turn, params Vector2[] outline)
    {
        var mesh = new Mesh("Flat shape");
        var n = outline.Length;
        var area = Enumerable.Range(0, n)
            .Sum(i => outline[i].X * outline[(i + 1) % n].Y - outline[(i + 1) % n].X * outline[i].Y);
        if (area > 0)
            Array.Reverse(outline);
        mesh.AddVertex(new Vertex(new(0, 0, -0.05f), -Vector3.UnitZ));
        foreach (var p in outline)
            mesh.AddVertex(new Vertex(new(p, -0.05f), -Vector3.UnitZ));
        for (var i = 0; i < n; i++)
            mesh.AddTriangle(0, 1 + i, 1 + (i + 1) % n);
        for (var i = 0; i < n; i++)
        {
            var (p, q) = (outline[i], outline[(i + 1) % n]);
            var outwards = Vector2.Normalize(new Vector2(p.Y - q.Y, q.X - p.X));
            var firstVertex = mesh.Vertices.Count;
            foreach (var (v, z) in new[] { (p, -0.05f), (q, -0.05f), (q, 0.05f), (p, 0.05f) })
                mesh.AddVertex(new Vertex(new(v, z), new(outwards, 0)));
            mesh.AddTriangle(firstVertex, firstVertex + 2, firstVertex + 1);
            mesh.AddTriangle(firstVertex, firstVertex + 3, firstVertex + 2);
        }
        return Add(mesh, at, new(size, size, 1), color, new(0, 0, turn), 0.8f);
    }

    static Vector2[] StarPoints =>
        [
            .. Enumerable
                .Range(0, 10)
                .Select(i =>
                {
                    var (s, c) = MathF.SinCos(i * MathF.PI / 5);
                    return new Vector2(s, c) * (i % 2 == 0 ? 1 : 0.48f);
                }),
        ];
}
