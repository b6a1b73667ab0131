/*
 * Builds meshes from vertices and triangles in code. Flat faces go through AddFace, RoundedBox
 * lays a small grid over each side, and Ball is a half circle that Lathe turns around the vertical
 * axis. Triangles refer to vertices by index, so the order in which vertices are added must match
 * the index arithmetic. The closed shapes finish with PreventGapsInOutline, after their last
 * triangle.
 */
namespace Korvu.Engine.Rendering;

/// <summary>Creates simple meshes around the origin. Their default size is 1.</summary>
public static class Shapes
{
    public static Mesh HorizontalPlane()
    {
        var mesh = new Mesh("Plane");
        // The normal is the cross product of up and right, here Z and X, so the plane faces up
        // along Y.
        AddFace(mesh, Vector3.Zero, Vector3.UnitX, Vector3.UnitZ);
        return mesh;
    }

    /// <summary>Faces a camera that is not rotated.</summary>
    public static Mesh VerticalPlane()
    {
        var mesh = new Mesh("VerticalPlane");
        AddFace(mesh, Vector3.Zero, Vector3.UnitX, Vector3.UnitY);
        return mesh;
    }

    public static Mesh Box()
    {
        var mesh = new Mesh("Box");
        foreach (var faceUp in (ReadOnlySpan<Vector3>)[Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ])
        {
            // Shifting the components turns X into Y, Y into Z and Z into X, so each pass yields
            // the two opposite faces across the remaining axis. For up = X, right is Y and the
            // faces lie at Z = 0.5 and -0.5.
            var faceRight = new Vector3(faceUp.Z, faceUp.X, faceUp.Y);
            AddFace(mesh, Vector3.Cross(faceUp, faceRight) / 2, faceRight, faceUp);
            AddFace(mesh, Vector3.Cross(faceUp, -faceRight) / 2, -faceRight, faceUp);
        }
        mesh.PreventGapsInOutline();
        return mesh;
    }

    /// <summary>
    /// The box is a smaller inner box whose corners are pushed outwards by the radius. If the
    /// radius exceeds half of a side, the inner size stops at 0 and that side grows to twice the
    /// radius.
    /// </summary>
    public static Mesh RoundedBox(Vector3 size, float radius)
    {
        var mesh = new Mesh("Round Box");
        var innerHalfSize = Vector3.Max(size / 2 - new Vector3(radius), Vector3.Zero);
        // Each face has 4 x 4 vertices. The normals of the outer vertices tilt towards the neighbouring faces.
        ReadOnlySpan<float> normalTilts = [-1, 0, 0, 1];
        foreach (var faceNormal in (ReadOnlySpan<Vector3>)[Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitX,
            -Vector3.UnitY, -Vector3.UnitZ])
        {
            var tangent = new Vector3(faceNormal.Z, faceNormal.X, faceNormal.Y);
            var bitangent = Vector3.Cross(tangent, faceNormal);
            var firstVertex = mesh.Vertices.Count;
            for (var i = 0; i < normalTilts.Length; i++)
                for (var j = 0; j < normalTilts.Length; j++)
                {
                    // A tilt of 1 leans the normal halfway to the next face, whose border vertices
                    // get the same position and normal, so the rounding continues without a
                    // visible edge.
                    var normal =
                        Vector3.Normalize(faceNormal + tangent * normalTilts[i] + bitangent * normalTilts[j]);
                    // Indices 0 and 1 share one inner corner, and so do 2 and 3. The vertices
                    // between them differ only in their normals, which makes the outer strips
                    // round and the middle flat. With size 1 and radius 0.1, the middle lies at
                    // 0.4 + 0.1 = 0.5.
                    var innerCorner =
                        (faceNormal + tangent * (i < 2 ? -1 : 1) + bitangent * (j < 2 ? -1 : 1)) * innerHalfSize;
                    mesh.AddVertex(new Vertex(innerCorner + normal * radius, normal,
                        new Vector2(i, j) / (normalTilts.Length - 1)));
                    // The first row and column have no predecessors to form a square with, so 16
                    // vertices give 9 squares.
                    if (i == 0 || j == 0)
                        continue;
                    var vertex = firstVertex + i * normalTilts.Length + j;
                    mesh.AddTriangle(vertex, vertex - 1, vertex - normalTilts.Length - 1);
                    mesh.AddTriangle(vertex, vertex - normalTilts.Length - 1, vertex - normalTilts.Length);
                }
        }
        mesh.PreventGapsInOutline();
        return mesh;
    }

    /// <summary>
    /// The profile has segmentCount / 2 + 1 points from the top pole to the bottom one. With 24
    /// segments these are 13 points, 15 degrees apart, and the seventh is the equator at (0.5, 0).
    /// </summary>
    public static Mesh Ball(int segmentCount = 24) => Lathe("Ball", segmentCount,
        [.. Enumerable.Range(0, segmentCount / 2 + 1).Select(i => MathF.PI * i / (segmentCount / 2))
            .Select(angle => new Vector2(MathF.Sin(angle) / 2, MathF.Cos(angle) / 2))]);

    /// <summary>
    /// Turns a profile around the vertical axis. In the profile, x is the distance from the axis and y is the height.
    /// The points of the profile go from top to bottom. Two equal points make a sharp edge.
    /// </summary>
    public static Mesh Lathe(string name, int segmentCount, ReadOnlySpan<Vector2> profile)
    {
        var mesh = new Mesh(name);
        for (var i = 0; i < profile.Length; i++)
        {
            // Adding the directions of both neighbouring sections gives a smooth normal. An equal
            // neighbour is skipped, so each point of a doubled pair only follows its own side,
            // which makes the edge sharp. A point needs at least one different neighbour, because
            // a zero direction cannot be normalized.
            var profileDirection = Vector2.Zero;
            if (i > 0 && profile[i] != profile[i - 1])
                profileDirection += Vector2.Normalize(profile[i] - profile[i - 1]);
            if (i < profile.Length - 1 && profile[i + 1] != profile[i])
                profileDirection += Vector2.Normalize(profile[i + 1] - profile[i]);
            // Turns the direction by a quarter so that it points outwards: straight down, (0, -1),
            // becomes (1, 0).
            var normal = Vector2.Normalize(new Vector2(-profileDirection.Y, profileDirection.X));
            // The ring has one vertex more than segments. The last repeats the first position but
            // has texture coordinate 1 instead of 0, so the texture does not run backwards across
            // the last segment.
            for (var segment = 0; segment <= segmentCount; segment++)
            {
                var (sine, cosine) = MathF.SinCos(MathF.Tau * segment / segmentCount);
                mesh.AddVertex(new Vertex(
                    new Vector3(profile[i].X * cosine, profile[i].Y, profile[i].X * sine),
                    new Vector3(normal.X * cosine, normal.Y, normal.X * sine),
                    new Vector2((float)segment / segmentCount, (float)i / (profile.Length - 1))));
            }
        }
        for (var i = 0; i < profile.Length - 1; i++)
        {
            // Doubled points produce two rings in the same place, and a band between them would
            // have no area.
            if (profile[i] == profile[i + 1])
                continue;
            for (var segment = 0; segment < segmentCount; segment++)
            {
                var upperVertex = i * (segmentCount + 1) + segment;
                var lowerVertex = (i + 1) * (segmentCount + 1) + segment;
                // Where the profile touches the axis, the whole ring is one point, so the triangle
                // with two corners on it is left out.
                if (profile[i].X > 0)
                    mesh.AddTriangle(upperVertex, upperVertex + 1, lowerVertex);
                if (profile[i + 1].X > 0)
                    mesh.AddTriangle(upperVertex + 1, lowerVertex + 1, lowerVertex);
            }
        }
        mesh.PreventGapsInOutline();
        return mesh;
    }

    static void AddFace(Mesh mesh, Vector3 center, Vector3 right, Vector3 up)
    {
        var normal = Vector3.Cross(up, right);
        var firstVertex = mesh.Vertices.Count;
        // The corners run from bottom left to top left, top right and bottom right, and the
        // triangles below rely on this order. The second texture coordinate is flipped, so it is 0
        // at the top edge.
        foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(0, 0), (0, 1), (1, 1), (1, 0)])
            mesh.AddVertex(new Vertex(center + right * (x - 0.5f) + up * (y - 0.5f), normal, new Vector2(x, 1 - y)));
        mesh.AddTriangle(firstVertex, firstVertex + 1, firstVertex + 2);
        mesh.AddTriangle(firstVertex, firstVertex + 2, firstVertex + 3);
    }
}
