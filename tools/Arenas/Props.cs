/*
 * Builds arena decoration by baking template shapes into a few large meshes. At sets a transform
 * that stays in force until the next At, and the shape methods append copies with that transform
 * already applied to their vertices. Add and CurvedSurface get their target from
 * GetMeshWithRoomFor, which starts another mesh when the current one is full. Show comes last and
 * turns the collected meshes into scene objects that share one material. AddLight uses the same
 * transform to note glowing spots in screen pixels.
 */
using System.Runtime.InteropServices;

namespace Korvu.Arenas;

/// <summary>
/// Adds props such as trees and lanterns to an arena. <see cref="At"/> sets the place and size of the props that
/// follow.
/// </summary>
sealed partial class Props(Material material)
{
    static readonly Mesh CoarseBall = Shapes.Ball(segmentCount: 8);
    static readonly Mesh Ball = Shapes.Ball(segmentCount: 18);
    static readonly Mesh SmoothBall = Shapes.Ball(segmentCount: 24);
    static readonly Mesh SharpBlock = Shapes.RoundedBox(Vector3.One, radius: 0.02f);
    static readonly Mesh Block = Shapes.RoundedBox(Vector3.One, radius: 0.05f);
    static readonly Mesh RoundedBlock = Shapes.RoundedBox(Vector3.One, radius: 0.28f);
    static readonly Mesh CylinderMesh =
        Shapes.Lathe("Cylinder", segmentCount: 20,
            [new(0, 0.5f), new(0.46f, 0.5f), new(0.5f, 0.46f), new(0.5f, -0.5f)]);
    static readonly Mesh PagodaRoof = Shapes.Lathe(
        "Pagoda roof",
        segmentCount: 4,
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
    /// <summary>
    /// Heights run from 0 at the foot to 1 at the rim, so a position given to Add is where the cup
    /// stands, not its middle as with CylinderMesh.
    /// </summary>
    static readonly Mesh TrophyCup = Shapes.Lathe(
        "Cup",
        segmentCount: 24,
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
    static readonly Mesh TaperedCylinder = Shapes.Lathe(
        "Pail", segmentCount: 20,
        [new(0, 0.4f), new(0.4f, 0.42f), new(0.44f, 0.5f), new(0.5f, 0.5f), new(0.5f, 0.42f), new(0.36f, -0.5f)]);

    readonly List<Mesh> meshes = [new("Arena")];
    Matrix4x4 transform = Matrix4x4.Identity;
    readonly Random random = new(5);

    /// <summary>
    /// The middle and approximate width of everything that shines, such as lamps and flames, in screen pixels.
    /// </summary>
    public List<(SKPoint Position, float Size)> Lights { get; } = [];

    void AddLight(Vector3 at, float width)
    {
        // Only the position goes through the transform, so the width is in world units and the
        // size given to At does not change it.
        var screenPosition = ArenaLayout.WorldToScreen(Vector3.Transform(at, transform), out var pixelsPerUnit);
        Lights.Add((screenPosition, width * pixelsPerUnit));
    }

    static Color Hex(string hex) => Color.Parse(hex);

    public Props At(float x, float z, float turn = 0, float size = 1, float y = ArenaLayout.GroundY)
    {
        // Scaling comes first and moving last, so the turn and size act around the prop's own
        // origin.
        transform =
            Matrix4x4.CreateScale(size)
            * Matrix4x4.CreateFromQuaternion(Angles.ToRotation(new(0, turn, 0)))
            * Matrix4x4.CreateTranslation(x, y, z);
        return this;
    }

    /// <summary>Places the next props so that they seem to float on the painted sea.</summary>
    public Props AtSea(float x, float z, float size = 1) => At(x, z, turn: 0, size, y: -1.7f - (z - 9) * 0.192f);

    public void Show(int layer)
    {
        foreach (var mesh in meshes)
            new SceneObject("Arena") { Layer = layer }.Add<MeshRenderer>(m => (m.Mesh, m.Material) = (mesh, material));
    }

    Mesh GetMeshWithRoomFor(int vertexCount)
    {
        // A shape is never split: with 59,990 vertices in place, a shape of 20 goes whole into a
        // new mesh.
        if (meshes[^1].Vertices.Count + vertexCount > 60000)
            meshes.Add(new("Arena"));
        return meshes[^1];
    }

    public Props Add(Mesh shape, Vector3 position, Vector3 size, Color color,
        Vector3 angles = default, float bottomBrightness = 0.25f)
    {
        var mesh = GetMeshWithRoomFor(shape.Vertices.Count);
        var firstVertexIndex = mesh.Vertices.Count;
        mesh.Append(
            shape,
            Matrix4x4.CreateScale(size)
                * Matrix4x4.CreateFromQuaternion(Angles.ToRotation(angles))
                * Matrix4x4.CreateTranslation(position)
                * transform,
            color);
        // The span is taken after Append because adding vertices can replace the list's storage.
        // It starts at the first new vertex, so props added earlier keep their colours.
        var newVertices = CollectionsMarshal.AsSpan(mesh.Vertices)[firstVertexIndex..];
        var (minY, maxY) = (float.MaxValue, float.MinValue);
        foreach (ref var vertex in newVertices)
            (minY, maxY) = (MathF.Min(minY, vertex.Position.Y), MathF.Max(maxY, vertex.Position.Y));
        var darkColor = color * Hex("#B79AC6");
        // The colour starts at bottomBrightness and grows with height: with 0.25, the full colour
        // is reached three quarters of the way up. The 0.01 avoids dividing by zero for a shape
        // lying flat.
        foreach (ref var vertex in newVertices)
            vertex.Color = Color.Lerp(darkColor, color,
                MathF.Min(1, bottomBrightness + (vertex.Position.Y - minY) / MathF.Max(0.01f, maxY - minY)));
        return this;
    }

    public Props Box(Vector3 at, Vector3 size, string color, Vector3 angles = default) =>
        Add(Block, at, size, Hex(color), angles);

    public Props Cylinder(Vector3 at, float radius, float height, string color, Vector3 angles = default) =>
        Add(CylinderMesh, at, new(radius * 2, height, radius * 2), Hex(color), angles);

    public Props Ellipsoid(Vector3 at, Vector3 size, Color color) => Add(Ball, at, size, color);

    public Props Ellipsoid(Vector3 at, Vector3 size, string color, Vector3 angles = default) =>
        Add(Ball, at, size, Hex(color), angles);

    /// <summary>
    /// <paramref name="getPoint"/> and <paramref name="getColor"/> receive a position on the surface: across and down,
    /// from 0 to 1.
    /// </summary>
    /// <param name="facing">Roughly the direction in which the middle of the surface faces.</param>
    Props CurvedSurface(int columnCount, int rowCount, Func<float, float, Vector3> getPoint,
        Func<float, float, Color> getColor, Vector3 facing)
    {
        // Points this far to both sides are sampled for the slope, so getPoint must also accept
        // values slightly outside 0 to 1, such as -0.002 at the first column.
        const float delta = 0.002f;
        var mesh = new Mesh("Surface");
        Vector3 GetNormal(float u, float v) => Vector3.Cross(
            getPoint(u + delta, v) - getPoint(u - delta, v), getPoint(u, v + delta) - getPoint(u, v - delta));
        // Decided once in the middle and used for normals and triangle order alike, so that the
        // two agree across the surface.
        var mustFlip = Vector3.Dot(GetNormal(0.5f, 0.5f), facing) < 0;
        for (var column = 0; column <= columnCount; column++)
            for (var row = 0; row <= rowCount; row++)
            {
                var (u, v) = (column / (float)columnCount, row / (float)rowCount);
                var normal = GetNormal(u, v);
                // Where an edge shrinks to a single point, the cross product is almost zero and
                // has no usable direction, so facing stands in, with its length unchanged.
                normal = normal.LengthSquared() < 1e-14f
                    ? facing
                    : Vector3.Normalize(mustFlip ? -normal : normal);
                var index = mesh.AddVertex(new Vertex(getPoint(u, v), normal) { Color = getColor(u, v) });
                if (column == 0 || row == 0)
                    continue;
                // A column holds rowCount + 1 vertices. With rowCount = 3, vertex 5 is column 1,
                // row 1, and these neighbours are 0, 1 and 4.
                var (upperLeft, lowerLeft, upperRight) = (index - rowCount - 2, index - rowCount - 1, index - 1);
                if (mustFlip)
                {
                    mesh.AddTriangle(upperLeft, lowerLeft, index);
                    mesh.AddTriangle(upperLeft, index, upperRight);
                }
                else
                {
                    mesh.AddTriangle(upperLeft, index, lowerLeft);
                    mesh.AddTriangle(upperLeft, upperRight, index);
                }
            }
        // Appended without Add, so the colours from getColor are not darkened towards the bottom.
        GetMeshWithRoomFor(mesh.Vertices.Count).Append(mesh, transform);
        return this;
    }

    /// <summary>The lines from the point (0, 0) to all corners must lie inside the shape.</summary>
    Props FlatShape(Vector3 at, float size, Color color, float angle, Vector2[] corners)
    {
        var mesh = new Mesh("Flat shape");
        var cornerCount = corners.Length;
        Vector2 GetNextCorner(int i) => corners[(i + 1) % cornerCount];
        // The sum is twice the signed area: the corners (1, 0), (0, 1), (-1, 0) give 1 + 1 + 0 =
        // 2, which is counterclockwise.
        var isCounterclockwise = Enumerable.Range(0, cornerCount)
            .Sum(i => corners[i].X * GetNextCorner(i).Y - GetNextCorner(i).X * corners[i].Y) > 0;
        // The triangles and side normals below rely on clockwise corners. The reversal happens in
        // the caller's array.
        if (isCounterclockwise)
            Array.Reverse(corners);
        mesh.AddVertex(new Vertex(new(0, 0, -0.05f), -Vector3.UnitZ));
        foreach (var corner in corners)
            mesh.AddVertex(new Vertex(new(corner, -0.05f), -Vector3.UnitZ));
        for (var i = 0; i < cornerCount; i++)
            mesh.AddTriangle(0, 1 + i, 1 + (i + 1) % cornerCount);
        for (var i = 0; i < cornerCount; i++)
        {
            var (start, end) = (corners[i], GetNextCorner(i));
            // Points outwards for clockwise corners: the edge from (0, 1) to (1, 0) gives (1, 1)
            // before normalizing. Neighbouring corners must differ, or there is no direction to
            // normalize.
            var normal = Vector2.Normalize(new Vector2(start.Y - end.Y, end.X - start.X));
            var firstVertexIndex = mesh.Vertices.Count;
            foreach (var (point, z) in new[] { (start, -0.05f), (end, -0.05f), (end, 0.05f), (start, 0.05f) })
                mesh.AddVertex(new Vertex(new(point, z), new(normal, 0)));
            mesh.AddTriangle(firstVertexIndex, firstVertexIndex + 2, firstVertexIndex + 1);
            mesh.AddTriangle(firstVertexIndex, firstVertexIndex + 3, firstVertexIndex + 2);
        }
        // Depth is not scaled by size, so the shape stays 0.1 thick before the transform from At.
        return Add(mesh, at, new(size, size, 1), color, new(0, 0, angle), bottomBrightness: 0.8f);
    }

    /// <summary>
    /// Builds a new array on each access, so a reversal in FlatShape does not carry over to the
    /// next star. Corners alternate between radius 1 and 0.48 every 36 degrees, starting with a tip
    /// at the top.
    /// </summary>
    static Vector2[] StarCorners =>
        [
            .. Enumerable
                .Range(0, 10)
                .Select(i =>
                {
                    var (sin, cos) = MathF.SinCos(i * MathF.PI / 5);
                    return new Vector2(sin, cos) * (i % 2 == 0 ? 1 : 0.48f);
                }),
        ];
}
