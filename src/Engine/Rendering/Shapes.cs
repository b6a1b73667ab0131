namespace Korvu.Engine.Rendering;

/// <summary>Creates simple meshes around the origin. Their default size is 1.</summary>
public static class Shapes
{
    /// <summary>A horizontal square that faces up.</summary>
    public static Mesh Plane()
    {
        var mesh = new Mesh("Plane");
        AddFace(mesh, Vector3.Zero, Vector3.UnitX, Vector3.UnitZ);
        return mesh;
    }

    /// <summary>A vertical square that faces the camera if neither of them is rotated.</summary>
    public static Mesh VerticalPlane()
    {
        var mesh = new Mesh("VerticalPlane");
        AddFace(mesh, Vector3.Zero, Vector3.UnitX, Vector3.UnitY);
        return mesh;
    }

    public static Mesh Box()
    {
        var mesh = new Mesh("Box");
        foreach (var up in (ReadOnlySpan<Vector3>)[Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ])
        {
            var side = new Vector3(up.Z, up.X, up.Y);
            AddFace(mesh, Vector3.Cross(up, side) / 2, side, up);
            AddFace(mesh, Vector3.Cross(up, -side) / 2, -side, up);
        }
        mesh.SmoothOutline();
        return mesh;
    }

    /// <summary>A box whose edges are rounded with this radius.</summary>
    public static Mesh Box(Vector3 size, float radius)
    {
        var mesh = new Mesh("Round Box");
        var innerHalfSize = Vector3.Max(size / 2 - new Vector3(radius), Vector3.Zero);
        // Each face has 4 x 4 vertices. The normals of the outer ones tilt towards the neighbouring faces.
        ReadOnlySpan<float> tilts = [-1, 0, 0, 1];
        foreach (var up in (ReadOnlySpan<Vector3>)[Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitX,
            -Vector3.UnitY, -Vector3.UnitZ])
        {
            var right = new Vector3(up.Z, up.X, up.Y);
            var forward = Vector3.Cross(right, up);
            var start = mesh.Vertices.Count;
            for (var i = 0; i < tilts.Length; i++)
                for (var j = 0; j < tilts.Length; j++)
                {
                    var normal = Vector3.Normalize(up + right * tilts[i] + forward * tilts[j]);
                    var corner = (up + right * (i < 2 ? -1 : 1) + forward * (j < 2 ? -1 : 1)) * innerHalfSize;
                    mesh.AddVertex(new Vertex(corner + normal * radius, normal,
                        new Vector2(i, j) / (tilts.Length - 1)));
                    if (i == 0 || j == 0)
                        continue;
                    var index = start + i * tilts.Length + j;
                    mesh.AddTriangle(index, index - 1, index - tilts.Length - 1);
                    mesh.AddTriangle(index, index - tilts.Length - 1, index - tilts.Length);
                }
        }
        mesh.SmoothOutline();
        return mesh;
    }

    public static Mesh Ball(int segments = 24) => Lathe("Ball", segments,
        [.. Enumerable.Range(0, segments / 2 + 1).Select(i => MathF.PI * i / (segments / 2))
            .Select(angle => new Vector2(MathF.Sin(angle) / 2, MathF.Cos(angle) / 2))]);

    /// <summary>
    /// Creates a round object, such as a disc or a bell, from its profile. The points go from top to bottom: x is the
    /// distance from the vertical axis, and y the height. Two equal points make a sharp edge.
    /// </summary>
    public static Mesh Lathe(string name, int segments, ReadOnlySpan<Vector2> profile)
    {
        var mesh = new Mesh(name);
        for (var i = 0; i < profile.Length; i++)
        {
            // The normal depends on the lines to both neighbouring points, or on only one of them at a sharp edge.
            var direction = Vector2.Zero;
            if (i > 0 && profile[i] != profile[i - 1])
                direction += Vector2.Normalize(profile[i] - profile[i - 1]);
            if (i < profile.Length - 1 && profile[i + 1] != profile[i])
                direction += Vector2.Normalize(profile[i + 1] - profile[i]);
            var normal = Vector2.Normalize(new Vector2(-direction.Y, direction.X));
            for (var step = 0; step <= segments; step++)
            {
                var (sine, cosine) = MathF.SinCos(MathF.Tau * step / segments);
                mesh.AddVertex(new Vertex(
                    new Vector3(profile[i].X * cosine, profile[i].Y, profile[i].X * sine),
                    new Vector3(normal.X * cosine, normal.Y, normal.X * sine),
                    new Vector2((float)step / segments, (float)i / (profile.Length - 1))));
            }
        }
        for (var i = 0; i < profile.Length - 1; i++)
        {
            if (profile[i] == profile[i + 1])
                continue;
            for (var step = 0; step < segments; step++)
            {
                var (above, below) = (i * (segments + 1) + step, (i + 1) * (segments + 1) + step);
                if (profile[i].X > 0)
                    mesh.AddTriangle(above, above + 1, below);
                if (profile[i + 1].X > 0)
                    mesh.AddTriangle(above + 1, below + 1, below);
            }
        }
        mesh.SmoothOutline();
        return mesh;
    }

    static void AddFace(Mesh mesh, Vector3 center, Vector3 right, Vector3 up)
    {
        var normal = Vector3.Cross(up, right);
        var firstVertex = mesh.Vertices.Count;
        foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(0, 0), (0, 1), (1, 1), (1, 0)])
            mesh.AddVertex(new Vertex(center + right * (x - 0.5f) + up * (y - 0.5f), normal, new Vector2(x, 1 - y)));
        mesh.AddTriangle(firstVertex, firstVertex + 1, firstVertex + 2);
        mesh.AddTriangle(firstVertex, firstVertex + 2, firstVertex + 3);
    }
}
