namespace Korvu.Engine.Modelling;

/// <summary>
/// Merges unnecessary points of a mesh with their neighbours. Flat areas keep few points, while bends and the edges
/// between colours keep many.
/// </summary>
/// <param name="surfaceError">How far the surface may move.</param>
/// <param name="edgeError">How far the edges between colours may move.</param>
/// <param name="minNormalDot">The cosine of the largest angle between the normals of two merged points.</param>
/// <param name="longestSide">The longest side of a triangle. Longer ones would deform badly at joints.</param>
sealed class MeshSimplifier(Facets facets, float surfaceError, float edgeError, float minNormalDot, float longestSide)
{
    const int Rounds = 10;

    readonly List<Vector3> points = facets.Points;
    readonly List<Vector3> normals = facets.Normals;
    readonly Facets.Triangle[] triangles = [.. facets.Triangles];
    readonly int[] trianglesByPoint = new int[facets.Triangles.Count * 3];
    readonly int[] pointStarts = new int[facets.Points.Count + 1];
    readonly bool[] hasChangedTriangles = new bool[facets.Points.Count];
    readonly List<(int Point, int Triangle, bool IsEdge)> neighbours = [];
    int triangleCount = facets.Triangles.Count;

    internal void Run()
    {
        for (var round = 0; round < Rounds; round++)
        {
            IndexTriangles();
            Array.Clear(hasChangedTriangles);
            for (var point = 0; point < points.Count; point++)
                if (!hasChangedTriangles[point] && !TrianglesAround(point).IsEmpty)
                    TryMerge(point);
            RemoveCollapsedTriangles();
        }
        facets.Triangles.Clear();
        facets.Triangles.AddRange(triangles.AsSpan(0, triangleCount));
    }

    /// <summary>
    /// Lists the triangles around each point. Those of point p are in <c>trianglesByPoint</c>, from the index
    /// <c>pointStarts[p]</c> to the one before <c>pointStarts[p + 1]</c>.
    /// </summary>
    void IndexTriangles()
    {
        Array.Clear(pointStarts);
        for (var i = 0; i < triangleCount; i++)
            foreach (var corner in Corners(triangles[i]))
                pointStarts[corner + 1]++;
        for (var i = 0; i < points.Count; i++)
            pointStarts[i + 1] += pointStarts[i];
        var nextSlots = pointStarts.AsSpan(0, points.Count).ToArray();
        for (var i = 0; i < triangleCount; i++)
            foreach (var corner in Corners(triangles[i]))
                trianglesByPoint[nextSlots[corner]++] = i;
    }

    Span<int> TrianglesAround(int point) => trianglesByPoint.AsSpan(pointStarts[point]..pointStarts[point + 1]);

    void TryMerge(int point)
    {
        FindNeighbours(point);
        var (edgeCount, edgeNeighbourA, edgeNeighbourB) = (0, -1, -1);
        foreach (var (neighbour, _, isEdge) in neighbours)
            if (isEdge)
            {
                edgeCount++;
                (edgeNeighbourA, edgeNeighbourB) = (edgeNeighbourB, neighbour);
            }
        // A point on the edge between two colours can only be removed if the edge is straight there. A point where more
        // than two colours meet cannot be removed.
        if (edgeCount is not (0 or 2)
            || (edgeCount == 2
                && DistanceToLine(points[point], points[edgeNeighbourA], points[edgeNeighbourB]) > edgeError))
            return;

        var (bestNeighbour, smallestError) = (-1, surfaceError);
        foreach (var (neighbour, _, isEdge) in neighbours)
        {
            if (edgeCount == 2 && !isEdge)
                continue;
            var offset = points[neighbour] - points[point];
            var error = MathF.Max(
                MathF.Abs(Vector3.Dot(offset, normals[point])), MathF.Abs(Vector3.Dot(offset, normals[neighbour])));
            if (error < smallestError && Vector3.Dot(normals[point], normals[neighbour]) > minNormalDot
                && KeepsShape(point, neighbour))
                (bestNeighbour, smallestError) = (neighbour, error);
        }
        if (bestNeighbour < 0)
            return;

        foreach (var (neighbour, _, _) in neighbours)
            hasChangedTriangles[neighbour] = true;
        foreach (var triangle in TrianglesAround(point))
            triangles[triangle] = WithMovedCorner(triangles[triangle], point, bestNeighbour);
    }

    void FindNeighbours(int point)
    {
        neighbours.Clear();
        foreach (var index in TrianglesAround(point))
            foreach (var corner in Corners(triangles[index]))
            {
                if (corner == point)
                    continue;
                // A side is an edge unless it belongs to two triangles of the same colour.
                var existingIndex = neighbours.FindIndex(entry => entry.Point == corner);
                if (existingIndex < 0)
                    neighbours.Add((corner, index, true));
                else
                    neighbours[existingIndex] =
                        (corner, index, triangles[neighbours[existingIndex].Triangle].ColorLayer
                            != triangles[index].ColorLayer);
            }
    }

    /// <summary>
    /// Whether the triangles around a point would keep their shape and direction if the point moved to a neighbour.
    /// </summary>
    bool KeepsShape(int point, int to)
    {
        var commonCornerCount = 0;
        foreach (var index in TrianglesAround(to))
            foreach (var corner in Corners(triangles[index]))
                if (corner != to && corner != point && neighbours.Exists(entry => entry.Point == corner))
                    commonCornerCount++;
        // The two points normally have two common neighbours, and each of them is counted in two triangles. With more
        // common neighbours, the surface would fold.
        if (commonCornerCount > 4)
            return false;

        foreach (var index in TrianglesAround(point))
        {
            var old = triangles[index];
            if (old.A == to || old.B == to || old.C == to)
                continue;
            var moved = WithMovedCorner(old, point, to);
            var (before, after) = (FaceNormal(old), FaceNormal(moved));
            if (Vector3.Dot(before, after) < 0.75f * before.Length() * after.Length()
                || after.LengthSquared() < 1e-12f || HasLongSide(moved))
                return false;
        }
        return true;
    }

    bool HasLongSide(Facets.Triangle t) => MathF.Max(Vector3.DistanceSquared(points[t.A], points[t.B]),
        MathF.Max(Vector3.DistanceSquared(points[t.B], points[t.C]), Vector3.DistanceSquared(points[t.C], points[t.A])))
        > longestSide * longestSide;

    Vector3 FaceNormal(Facets.Triangle t) => Vector3.Cross(points[t.B] - points[t.A], points[t.C] - points[t.A]);

    void RemoveCollapsedTriangles()
    {
        var keptCount = 0;
        for (var i = 0; i < triangleCount; i++)
            if (triangles[i].A != triangles[i].B && triangles[i].B != triangles[i].C
                && triangles[i].C != triangles[i].A)
                triangles[keptCount++] = triangles[i];
        triangleCount = keptCount;
    }

    static Facets.Triangle WithMovedCorner(Facets.Triangle t, int from, int to) =>
        new(t.A == from ? to : t.A, t.B == from ? to : t.B, t.C == from ? to : t.C, t.ColorLayer);

    static float DistanceToLine(Vector3 point, Vector3 a, Vector3 b)
    {
        var line = b - a;
        return Vector3.Cross(point - a, line).Length() / MathF.Max(line.Length(), 1e-6f);
    }

    static CornerList Corners(Facets.Triangle t) => new(t);

    /// <summary>The corners of a triangle, without allocating an array.</summary>
    ref struct CornerList(Facets.Triangle triangle)
    {
        int index = -1;

        public readonly int Current => index switch { 0 => triangle.A, 1 => triangle.B, _ => triangle.C };

        public readonly CornerList GetEnumerator() => this;

        public bool MoveNext() => ++index < 3;
    }
}
