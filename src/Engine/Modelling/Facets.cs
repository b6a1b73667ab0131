namespace Korvu.Engine.Modelling;

/// <summary>
/// The triangles of a model while it is being created. Triangles are cut where two colours meet, so that the border is
/// sharp even in a coarse mesh.
/// </summary>
sealed class Facets
{
    // Cuts near a corner go through the corner, to avoid very thin triangles.
    const float SnapFraction = 0.07f;

    internal List<Vector3> Points { get; } = [];

    internal List<Vector3> Normals { get; } = [];

    internal List<Triangle> Triangles { get; private set; } = [];

    /// <summary>The corners are indices of <see cref="Points"/>. Colour layer 0 means unpainted.</summary>
    internal readonly record struct Triangle(int A, int B, int C, int ColorLayer);

    internal void AddQuad(int a, int b, int c, int d)
    {
        if (Vector3.DistanceSquared(Points[a], Points[c]) < Vector3.DistanceSquared(Points[b], Points[d]))
        {
            Triangles.Add(new Triangle(a, b, c, 0));
            Triangles.Add(new Triangle(a, c, d, 0));
        }
        else
        {
            Triangles.Add(new Triangle(a, b, d, 0));
            Triangles.Add(new Triangle(b, c, d, 0));
        }
    }

    /// <summary>
    /// Gives each point on a sharp edge the average normal of the triangles around it. The body's own normals change
    /// abruptly there, which would cause artefacts in light and outlines.
    /// </summary>
    internal void SmoothEdgeNormals()
    {
        const float minCosine = 0.8f;
        var sums = new Vector3[Points.Count];
        foreach (var (a, b, c, _) in Triangles)
        {
            var direction = Vector3.Cross(Points[b] - Points[a], Points[c] - Points[a]);
            sums[a] += direction;
            sums[b] += direction;
            sums[c] += direction;
        }
        for (var i = 0; i < sums.Length; i++)
            if (Vector3.Dot(sums[i], Normals[i]) < minCosine * sums[i].Length())
                Normals[i] = Vector3.Normalize(sums[i]);
    }

    /// <summary>
    /// Paints everything inside a region with a new colour layer. A smaller <c>tolerance</c> makes the border more
    /// precise.
    /// </summary>
    internal void Paint(Solid region, int colorLayer, float tolerance)
    {
        var distances = new List<float>(Points.Count);
        foreach (var point in Points)
            distances.Add(region(point));
        // Two passes are enough for nearly all borders. For a few unusual ones, the refinement would never end.
        for (var pass = 0; pass < 2 && Refine(region, distances, tolerance); pass++) { }
        SnapToCorners(distances);

        var cuts = new Dictionary<(int, int), int>();
        var painted = new List<Triangle>(Triangles.Count);
        foreach (var triangle in Triangles)
        {
            var (a, b, c, old) = triangle;
            var (insideCount, outsideCount) = (0, 0);
            foreach (var corner in (ReadOnlySpan<int>)[a, b, c])
                if (distances[corner] < 0)
                    insideCount++;
                else if (distances[corner] > 0)
                    outsideCount++;

            if (insideCount == 0 || outsideCount == 0)
            {
                painted.Add(insideCount > 0 ? triangle with { ColorLayer = colorLayer } : triangle);
                continue;
            }
            // Renames the corners until only corner a is on its side of the border. This corner is then cut off.
            while (!IsFirstAlone(distances[a], distances[b], distances[c]))
                (a, b, c) = (b, c, a);
            var (cornerLayer, otherLayer) = distances[a] < 0 ? (colorLayer, old) : (old, colorLayer);
            var ab = distances[b] == 0 ? b : Cut(a, b);
            var ac = distances[c] == 0 ? c : Cut(a, c);
            painted.Add(new Triangle(a, ab, ac, cornerLayer));
            if (ab != b)
                painted.Add(new Triangle(ab, b, c, otherLayer));
            if (ac != c)
                painted.Add(new Triangle(ab, c, ac, otherLayer));
        }
        Triangles = painted;

        int Cut(int from, int to)
        {
            var key = (Math.Min(from, to), Math.Max(from, to));
            if (cuts.TryGetValue(key, out var existingPoint))
                return existingPoint;
            var fraction = distances[key.Item1] / (distances[key.Item1] - distances[key.Item2]);
            Points.Add(Vector3.Lerp(Points[key.Item1], Points[key.Item2], fraction));
            Normals.Add(Vector3.Normalize(Vector3.Lerp(Normals[key.Item1], Normals[key.Item2], fraction)));
            return cuts[key] = Points.Count - 1;
        }
    }

    /// <summary>
    /// Divides long triangle sides near the border of the region. Returns whether it has divided any.
    /// </summary>
    bool Refine(Solid region, List<float> distances, float tolerance)
    {
        // No triangle in a new mesh has a longer side.
        const float maxSide = 0.1f;
        var halves = new Dictionary<(int, int), int>();
        var refined = new List<Triangle>(Triangles.Count);
        foreach (var triangle in Triangles)
        {
            var (a, b, c, colorLayer) = triangle;
            // The points that divide the sides, or -1 for a side that is not divided.
            var (ab, bc, ca) = (Halve(a, b), Halve(b, c), Halve(c, a));
            // Renames the corners so that the side ab is divided and, if possible, the side ca is not.
            for (var turn = 0; turn < 2 && (ab < 0 || (ca >= 0 && bc < 0)); turn++)
                (a, b, c, ab, bc, ca) = (b, c, a, bc, ca, ab);
            if (ab < 0)
            {
                refined.Add(triangle);
                continue;
            }
            refined.Add(bc < 0 ? new Triangle(ab, b, c, colorLayer) : new Triangle(ab, b, bc, colorLayer));
            if (bc < 0)
            {
                refined.Add(new Triangle(a, ab, c, colorLayer));
                continue;
            }
            refined.Add(new Triangle(ab, bc, ca < 0 ? c : ca, colorLayer));
            refined.Add(new Triangle(a, ab, ca < 0 ? c : ca, colorLayer));
            if (ca >= 0)
                refined.Add(new Triangle(ca, bc, c, colorLayer));
        }
        Triangles = refined;
        return halves.Count > 0;

        int Halve(int from, int to)
        {
            var distance = MathF.Min(MathF.Abs(distances[from]), MathF.Abs(distances[to]));
            if (distance > maxSide)
                return -1;
            var length = Vector3.Distance(Points[from], Points[to]);
            if (length < tolerance || distance > length * 0.6f)
                return -1;
            var key = (Math.Min(from, to), Math.Max(from, to));
            if (halves.TryGetValue(key, out var existingPoint))
                return existingPoint;
            Points.Add((Points[from] + Points[to]) / 2);
            Normals.Add(Vector3.Normalize(Normals[from] + Normals[to]));
            distances.Add(region(Points[^1]));
            return halves[key] = Points.Count - 1;
        }
    }

    internal void Remove(int colorLayer) => Triangles.RemoveAll(triangle => triangle.ColorLayer == colorLayer);

    /// <summary>Removes everything that is so deep inside a body that it can never be visible.</summary>
    internal void RemoveInside(Solid body)
    {
        const float maxHiddenDistance = -0.1f;
        var hidden = new bool[Points.Count];
        Parallel.For(0, hidden.Length, i => hidden[i] = body(Points[i]) < maxHiddenDistance);
        Triangles.RemoveAll(triangle => hidden[triangle.A] && hidden[triangle.B] && hidden[triangle.C]);
    }

    /// <summary>The direction that leads straight out of a body.</summary>
    internal static Vector3 NormalAt(Solid body, Vector3 point, float sampleDistance)
    {
        var gradient = Vector3.Zero;
        foreach (var corner in (ReadOnlySpan<Vector3>)[new(1, -1, -1), new(-1, -1, 1), new(-1, 1, -1), new(1, 1, 1)])
            gradient += corner * body(point + corner * sampleDistance);
        return gradient == Vector3.Zero ? Vector3.UnitY : Vector3.Normalize(gradient);
    }

    static bool IsFirstAlone(float distanceA, float distanceB, float distanceC) =>
        distanceA != 0 && (distanceB == 0 || distanceA < 0 != distanceB < 0)
            && (distanceC == 0 || distanceA < 0 != distanceC < 0);

    void SnapToCorners(List<float> distances)
    {
        foreach (var (a, b, c, _) in Triangles)
        {
            SnapSide(a, b);
            SnapSide(b, c);
            SnapSide(c, a);
        }

        void SnapSide(int a, int b)
        {
            if (distances[a] * distances[b] >= 0)
                return;
            var fraction = distances[a] / (distances[a] - distances[b]);
            if (fraction < SnapFraction)
                distances[a] = 0;
            else if (fraction > 1 - SnapFraction)
                distances[b] = 0;
        }
    }
}
