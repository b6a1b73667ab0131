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
    readonly int[] firstTriangle = new int[facets.Points.Count + 1];
    readonly int[] trianglesAround = new int[facets.Triangles.Count * 3];
    readonly bool[] changed = new bool[facets.Points.Count];
    readonly List<(int Point, int Triangle, bool IsEdge)> neighbours = [];
    int triangleCount = facets.Triangles.Count;

    internal void Run()
    {
        for (var round = 0; round < Rounds; round++)
        {
            IndexTriangles();
            Array.Clear(changed);
            for (var point = 0; point < points.Count; point++)
                if (!changed[point] && firstTriangle[point] < firstTriangle[point + 1])
                    TryMerge(point);
            RemoveCollapsedTriangles();
        }
        facets.Triangles.Clear();
        facets.Triangles.AddRange(triangles.AsSpan(0, triangleCount));
    }

    /// <summary>
    /// Lists the triangles around each point. Those of point p are in <c>trianglesAround</c>, from the index
    /// <c>firstTriangle[p]</c> to the one before <c>firstTriangle[p + 1]</c>.
    /// </summary>
    void IndexTriangles()
    {
        Array.Clear(firstTriangle);
        for (var i = 0; i < triangleCount; i++)
            foreach (var corner in Corners(triangles[i]))
                firstTriangle[corner + 1]++;
        for (var i = 0; i < points.Count; i++)
            firstTriangle[i + 1] += firstTriangle[i];
        var nextSlots = firstTriangle.AsSpan(0, points.Count).ToArray();
        for (var i = 0; i < triangleCount; i++)
            foreach (var corner in Corners(triangles[i]))
                trianglesAround[nextSlots[corner]++] = i;
    }

    void TryMerge(int point)
    {
        FindNeighbours(point);
        var (edgeCount, edgeStart, edgeEnd) = (0, -1, -1);
        foreach (var (neighbour, _, isEdge) in neighbours)
            if (isEdge)
            {
                edgeCount++;
                (edgeStart, edgeEnd) = (edgeEnd, neighbour);
            }
        // A point on the edge between two colours can only be removed if the edge is straight there. A point where more
        // than two colours meet cannot be removed.
        if (edgeCount is not (0 or 2)
            || (edgeCount == 2 && DistanceToLine(points[point], points[edgeStart], points[edgeEnd]) > edgeError))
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
            changed[neighbour] = true;
        foreach (var triangle in trianglesAround.AsSpan(firstTriangle[point]..firstTriangle[point + 1]))
            triangles[triangle] = WithMovedCorner(triangles[triangle], point, bestNeighbour);
    }

    void FindNeighbours(int point)
    {
        neighbours.Clear();
        foreach (var index in trianglesAround.AsSpan(firstTriangle[point]..firstTriangle[point + 1]))
            foreach (var corner in Corners(triangles[index]))
            {
                if (corner == point)
                    continue;
                var existingIndex = neighbours.FindIndex(entry => entry.Point == corner);
                if (existingIndex < 0)
                    neighbours.Add((corner, index, true));
                else
                    // Two triangles share this side. If their colours differ, it is an edge between colours.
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
        var commonCorners = 0;
        foreach (var index in trianglesAround.AsSpan(firstTriangle[to]..firstTriangle[to + 1]))
            foreach (var corner in Corners(triangles[index]))
                if (corner != to && corner != point && neighbours.Exists(entry => entry.Point == corner))
                    commonCorners++;
        // The two points normally have two common neighbours, and each of them is counted in two triangles. With more
        // common neighbours, the surface would fold.
        if (commonCorners > 4)
            return false;

        foreach (var index in trianglesAround.AsSpan(firstTriangle[point]..firstTriangle[point + 1]))
        {
            var old = triangles[index];
            if (old.A == to || old.B == to || old.C == to)
                continue;
            var moved = WithMovedCorner(old, point, to);
            var (before, after) = (Direction(old), Direction(moved));
            if (Vector3.Dot(before, after) < 0.75f * before.Length() * after.Length()
                || after.LengthSquared() < 1e-12f || HasLongSide(moved))
                return false;
        }
        return true;
    }

    bool HasLongSide(Facets.Triangle t) => MathF.Max(Vector3.DistanceSquared(points[t.A], points[t.B]),
        MathF.Max(Vector3.DistanceSquared(points[t.B], points[t.C]), Vector3.DistanceSquared(points[t.C], points[t.A])))
        > longestSide * longestSide;

    Vector3 Direction(Facets.Triangle t) => Vector3.Cross(points[t.B] - points[t.A], points[t.C] - points[t.A]);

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
        int next = -1;

        public readonly int Current => next switch { 0 => triangle.A, 1 => triangle.B, _ => triangle.C };

        public readonly CornerList GetEnumerator() => this;

        public bool MoveNext() => ++next < 3;
    }
}
