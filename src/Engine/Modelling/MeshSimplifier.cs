/*
 * Reduces the number of triangles by merging points into neighbours where the surface barely
 * changes. Run works in rounds: it groups the triangles by point, lets MergeIfPossible redirect
 * the triangles of suitable points, and then drops the triangles that collapsed. The grouping is
 * not updated within a round, so points around a merged point are flagged and wait for the next
 * one. Positions and normals stay as they are; only the triangle list of the given facets is
 * replaced at the end.
 */
namespace Korvu.Engine.Modelling;

/// <summary>
/// The error limits and the side length are distances in the units of the points. The normal limit
/// is the cosine of an angle: for unit normals, 0.99 allows about 8 degrees between two points and
/// 0.84 about 33.
/// </summary>
sealed class MeshSimplifier(
    Facets facets, float maxSurfaceError, float maxBorderError, float minNormalDot, float maxSideLength)
{
    /// <summary>
    /// A merge blocks its neighbours for the rest of the round, so one round cannot remove all the
    /// points that could go.
    /// </summary>
    const int RoundCount = 10;

    readonly List<Vector3> positions = facets.Points;
    readonly List<Vector3> normals = facets.Normals;
    readonly Facets.Triangle[] triangles = [.. facets.Triangles];

    // First the triangles around point 0, then the triangles around point 1, and so on.
    readonly int[] triangleIndicesByPoint = new int[facets.Triangles.Count * 3];

    // For each point, where the triangles around the point begin in triangleIndicesByPoint.
    readonly int[] firstSlotOfPoint = new int[facets.Points.Count + 1];

    readonly bool[] hasChangedTriangles = new bool[facets.Points.Count];

    // The neighbours of the point that is being examined. A border is the edge of the surface or a line between two
    // colours.
    readonly List<(int Point, int TriangleIndex, bool IsAlongBorder)> neighbours = [];

    /// <summary>
    /// Only this many entries at the start of the triangles array are valid; those behind them are
    /// leftovers of earlier rounds.
    /// </summary>
    int triangleCount = facets.Triangles.Count;

    internal void Run()
    {
        for (var round = 0; round < RoundCount; round++)
        {
            // This must come first, because removing collapsed triangles in the previous round
            // changed the triangle indices.
            GroupTrianglesByPoint();
            Array.Clear(hasChangedTriangles);
            for (var point = 0; point < positions.Count; point++)
                if (!hasChangedTriangles[point] && !TriangleIndicesAround(point).IsEmpty)
                    MergeIfPossible(point);
            RemoveCollapsedTriangles();
        }
        // Unused points stay in the facets, so point indices keep their meaning for later runs.
        facets.Triangles.Clear();
        facets.Triangles.AddRange(triangles.AsSpan(0, triangleCount));
    }

    /// <summary>
    /// Sorts by counting. Points with 2, 1 and 3 triangles give the counts 0, 2, 1, 3, whose
    /// running sums 0, 2, 3, 6 are the first slots; the last one ends the last group.
    /// </summary>
    void GroupTrianglesByPoint()
    {
        Array.Clear(firstSlotOfPoint);
        for (var i = 0; i < triangleCount; i++)
            foreach (var corner in Corners(triangles[i]))
                firstSlotOfPoint[corner + 1]++;
        for (var i = 0; i < positions.Count; i++)
            firstSlotOfPoint[i + 1] += firstSlotOfPoint[i];
        // Filling advances the slots, so it works on a copy and leaves the group starts intact.
        var nextSlotOfPoint = firstSlotOfPoint.AsSpan(0, positions.Count).ToArray();
        for (var i = 0; i < triangleCount; i++)
            foreach (var corner in Corners(triangles[i]))
                triangleIndicesByPoint[nextSlotOfPoint[corner]++] = i;
    }

    Span<int> TriangleIndicesAround(int point) =>
        triangleIndicesByPoint.AsSpan(firstSlotOfPoint[point]..firstSlotOfPoint[point + 1]);

    /// <summary>
    /// Merges the point into the neighbour with the smallest error, or leaves it alone if no
    /// neighbour is within the limits.
    /// </summary>
    void MergeIfPossible(int point)
    {
        FindNeighbours(point);
        var borderNeighbours = neighbours.FindAll(static neighbour => neighbour.IsAlongBorder);
        var isOnBorder = borderNeighbours.Count > 0;
        // A border point may go only if the border passes through it almost straight. Ends and
        // junctions of borders do not have exactly two border neighbours, so they stay.
        if (isOnBorder && (borderNeighbours is not [var previous, var next]
            || DistanceToLine(positions[point], positions[previous.Point], positions[next.Point]) > maxBorderError))
            return;

        var (bestNeighbour, smallestError) = (-1, maxSurfaceError);
        // Border points move only along the border; otherwise the edge or colour line would be
        // pulled inwards.
        foreach (var (neighbour, _, _) in isOnBorder ? borderNeighbours : neighbours)
        {
            var offset = positions[neighbour] - positions[point];
            // The error is how far each point lies from the other's tangent plane. An offset of
            // (0.03, 0.0004, 0) with both normals pointing along Y gives 0.0004, however long the
            // offset is.
            var error = MathF.Max(
                MathF.Abs(Vector3.Dot(offset, normals[point])), MathF.Abs(Vector3.Dot(offset, normals[neighbour])));
            // The costly shape check comes last, so it runs only for neighbours that would beat
            // the best so far.
            if (error < smallestError && Vector3.Dot(normals[point], normals[neighbour]) > minNormalDot
                && MergingKeepsShape(point, neighbour))
                (bestNeighbour, smallestError) = (neighbour, error);
        }
        if (bestNeighbour < 0)
            return;

        // This includes the chosen neighbour, which gains triangles that its group does not list
        // yet.
        foreach (var (neighbour, _, _) in neighbours)
            hasChangedTriangles[neighbour] = true;
        foreach (var triangleIndex in TriangleIndicesAround(point))
            triangles[triangleIndex] = WithMovedCorner(triangles[triangleIndex], point, bestNeighbour);
    }

    void FindNeighbours(int point)
    {
        neighbours.Clear();
        foreach (var triangleIndex in TriangleIndicesAround(point))
            foreach (var corner in Corners(triangles[triangleIndex]))
            {
                if (corner == point)
                    continue;
                var existingIndex = neighbours.FindIndex(neighbour => neighbour.Point == corner);
                // An edge seen in only one triangle is the rim of the surface, so a neighbour
                // counts as a border until a second triangle of the same colour shares the edge.
                if (existingIndex < 0)
                    neighbours.Add((corner, triangleIndex, IsAlongBorder: true));
                else
                    neighbours[existingIndex] =
                        (corner, triangleIndex, triangles[neighbours[existingIndex].TriangleIndex].ColorLayer
                            != triangles[triangleIndex].ColorLayer);
            }
    }

    bool MergingKeepsShape(int point, int target)
    {
        // With more than two common neighbours, merging the points would fold the surface.
        const int maxCommonNeighbours = 2;
        // The loop counts a neighbour twice if it is a corner of two triangles around the target.
        const int countsPerNeighbour = 2;
        var commonCornerCount = 0;
        foreach (var triangleIndex in TriangleIndicesAround(target))
            foreach (var corner in Corners(triangles[triangleIndex]))
                if (corner != target && corner != point && neighbours.Exists(neighbour => neighbour.Point == corner))
                    commonCornerCount++;
        if (commonCornerCount > maxCommonNeighbours * countsPerNeighbour)
            return false;

        foreach (var triangleIndex in TriangleIndicesAround(point))
        {
            var triangle = triangles[triangleIndex];
            // Triangles that contain both points collapse in the merge, so their shape does not
            // matter.
            if (triangle.A == target || triangle.B == target || triangle.C == target)
                continue;
            var movedTriangle = WithMovedCorner(triangle, point, target);
            var (oldNormal, newNormal) = (FaceNormal(triangle), FaceNormal(movedTriangle));
            // Rejects a triangle that would turn by more than about 41 degrees, whose cosine is
            // 0.75, or shrink to almost no area. Multiplying by the lengths avoids dividing by a
            // length of zero.
            if (Vector3.Dot(oldNormal, newNormal) < 0.75f * oldNormal.Length() * newNormal.Length()
                || newNormal.LengthSquared() < 1e-12f || HasLongSide(movedTriangle))
                return false;
        }
        return true;
    }

    bool HasLongSide(Facets.Triangle t) => MathF.Max(
        Vector3.DistanceSquared(positions[t.A], positions[t.B]),
        MathF.Max(
            Vector3.DistanceSquared(positions[t.B], positions[t.C]),
            Vector3.DistanceSquared(positions[t.C], positions[t.A])))
        > maxSideLength * maxSideLength;

    /// <summary>
    /// The result is not normalized: its length is twice the area, and its direction follows the
    /// order of the corners.
    /// </summary>
    Vector3 FaceNormal(Facets.Triangle t) =>
        Vector3.Cross(positions[t.B] - positions[t.A], positions[t.C] - positions[t.A]);

    void RemoveCollapsedTriangles()
    {
        var keptCount = 0;
        // Kept triangles move forward in place. The write position never passes the read position,
        // so nothing unread is overwritten.
        for (var i = 0; i < triangleCount; i++)
            if (triangles[i].A != triangles[i].B && triangles[i].B != triangles[i].C
                && triangles[i].C != triangles[i].A)
                triangles[keptCount++] = triangles[i];
        triangleCount = keptCount;
    }

    static Facets.Triangle WithMovedCorner(Facets.Triangle t, int from, int to) =>
        new(t.A == from ? to : t.A, t.B == from ? to : t.B, t.C == from ? to : t.C, t.ColorLayer);

    static float DistanceToLine(Vector3 position, Vector3 a, Vector3 b)
    {
        // The cross product is the area of a parallelogram, and dividing by its base gives the
        // height. If both ends coincide, the minimum length prevents a division by zero and the
        // result is 0.
        var line = b - a;
        return Vector3.Cross(position - a, line).Length() / MathF.Max(line.Length(), 1e-6f);
    }

    static CornerList Corners(Facets.Triangle t) => new(t);

    /// <summary>Lists the corners of a triangle without allocating an array.</summary>
    ref struct CornerList(Facets.Triangle triangle)
    {
        /// <summary>
        /// A foreach loop calls MoveNext before it first reads Current, so the index starts one
        /// before corner A.
        /// </summary>
        int index = -1;

        public readonly int Current => index switch { 0 => triangle.A, 1 => triangle.B, _ => triangle.C };

        public readonly CornerList GetEnumerator() => this;

        public bool MoveNext() => ++index < 3;
    }
}
