/*
 * Turns a distance function into a mesh in stages. Build first picks the coarse blocks of the grid
 * that may touch the surface, then samples distances at their cell corners in parallel. A second
 * parallel pass places one point with a normal in each cell whose corners differ in sign.
 * Afterwards one thread numbers the points and joins those of neighbouring cells into quads. The
 * stages share the flat distances array, in which a cell has the index of its lowest corner, and
 * each must finish before the next begins.
 */
namespace Korvu.Engine.Modelling;

/// <summary>
/// Covers the surface of a body with triangles. Each grid cell that the surface crosses gets one point.
/// </summary>
static class SurfaceNets
{
    const int CellsPerBlockSide = 8;

    // Parts of a body outside these limits get no triangles.
    static readonly Vector3 LowestPoint = new(-2.4f, -0.8f, -2.4f), HighestPoint = new(2.4f, 4f, 2.4f);

    /// <param name="getBodyWithin">
    /// Takes the centre and the radius of a sphere. Returns a simpler and faster body, which is only correct inside
    /// the sphere.
    /// </param>
    internal static Facets Build(DistanceFunction body,
        Func<Vector3, float, DistanceFunction> getBodyWithin, float cellSize)
    {
        var facets = new Facets();
        var blockPositions = FindBlocksNearSurface(body, cellSize);
        if (blockPositions.Count == 0)
            return facets;

        var lowestBlockPosition = blockPositions.Aggregate((a, b) => a.Min(b));
        var highestBlockPosition = blockPositions.Aggregate((a, b) => a.Max(b));
        // There is one more corner than cells on each axis. Block positions from 0 to 2 give 3 * 8
        // + 1 = 25 corners.
        var cornerCounts = highestBlockPosition.Minus(lowestBlockPosition).Plus(1).Times(CellsPerBlockSide).Plus(1);
        var distances = new float[cornerCounts.X * cornerCounts.Y * cornerCounts.Z];
        // World position of corner (0, 0, 0) of the array, which covers only the range of the
        // blocks found.
        var origin = LowestPoint + lowestBlockPosition.Times(CellsPerBlockSide).ToVector() * cellSize;
        // Positions become relative to the lowest block, so that indices start at 0. The list is
        // needed because enumerating the query again would create new blocks without bodies and
        // points.
        var blocks = blockPositions.Select(position => new Block(position.Minus(lowestBlockPosition))).ToList();
        Parallel.ForEach(blocks, block =>
        {
            var halfBlockSize = new Vector3(cellSize * CellsPerBlockSide / 2);
            var blockStart = origin + block.Position.Times(CellsPerBlockSide).ToVector() * cellSize;
            // The sphere reaches beyond the block, because FindPoint can move a point 0.8 cell
            // sizes away from its crossings and the normal is sampled around that point.
            block.Body = getBodyWithin(blockStart + halfBlockSize, halfBlockSize.Length() + cellSize * 2);
            // Nine corners per axis include the faces shared with neighbouring blocks. Both blocks
            // write those corners, so their simplified bodies have to agree there. Corners of
            // skipped blocks keep 0, which counts as outside.
            foreach (var corner in GetGridPositions(block.Position, CellsPerBlockSide + 1))
                distances[corner.IndexIn(cornerCounts)] = block.Body(origin + corner.ToVector() * cellSize);
        });
        // This waits for all distances, since a neighbour could otherwise still overwrite a shared
        // corner while its sign is being read.
        Parallel.ForEach(blocks, block =>
        {
            foreach (var cell in GetGridPositions(block.Position, CellsPerBlockSide))
            {
                if (!ContainsSurface(distances, cornerCounts, cell))
                    continue;
                var point = FindPoint(block.Body, distances, cornerCounts, origin, cell, cellSize);
                var normal = Facets.NormalAt(block.Body, point, sampleDistance: cellSize * 0.8f);
                // Each block fills its own list, so the threads share no collection here.
                block.SurfacePoints.Add((cell, point, normal));
            }
        });

        // Points are counted from 1, because 0 stands for a cell without a point.
        var pointNumbers = new int[distances.Length];
        // Numbering follows the order of blocks and cells, not the order in which threads finish.
        foreach (var (cell, point, normal) in blocks.SelectMany(block => block.SurfacePoints))
        {
            facets.Points.Add(point);
            facets.Normals.Add(normal);
            pointNumbers[cell.IndexIn(cornerCounts)] = facets.Points.Count;
        }
        // Needs the numbers of all points, because quads reach into neighbouring blocks.
        foreach (var block in blocks)
            foreach (var (cell, _, _) in block.SurfacePoints)
                ConnectPoints(facets, distances, pointNumbers, cornerCounts, cell);
        facets.CorrectNormalsAtSharpEdges();
        return facets;
    }

    /// <summary>
    /// Tests only the centre of each block, so one evaluation can rule out 512 cells.
    /// </summary>
    static List<GridVector> FindBlocksNearSurface(DistanceFunction body, float cellSize)
    {
        var blockLength = cellSize * CellsPerBlockSide;
        // Half the diagonal of a cube is about 0.87 times its side, the farthest that a surface in
        // the block can be from its centre. The factor 1.5 below leaves room for inexact
        // distances. With cells of 0.1, blocks measure 0.8 and the limit is about 1.04.
        var halfBlockDiagonal = blockLength * 0.87f;
        var maxDistance = halfBlockDiagonal * 1.5f;
        var blockPositions = new List<GridVector>();
        // The counts may be fractional. With 7.5 the loops run 8 times, so the last block can
        // extend past HighestPoint.
        var blockCounts = (HighestPoint - LowestPoint) / blockLength;
        for (var z = 0; z < blockCounts.Z; z++)
            for (var y = 0; y < blockCounts.Y; y++)
                for (var x = 0; x < blockCounts.X; x++)
                {
                    var blockCenter = LowestPoint + (new Vector3(x, y, z) + new Vector3(0.5f)) * blockLength;
                    if (MathF.Abs(body(blockCenter)) < maxDistance)
                        blockPositions.Add(new GridVector(x, y, z));
                }
        return blockPositions;
    }

    /// <summary>
    /// Yields x fastest and z slowest, the same order as IndexIn. The count is 8 for the cells of a
    /// block and 9 for its corners.
    /// </summary>
    static IEnumerable<GridVector> GetGridPositions(GridVector blockPosition, int countPerAxis)
    {
        var start = blockPosition.Times(CellsPerBlockSide);
        for (var z = 0; z < countPerAxis; z++)
            for (var y = 0; y < countPerAxis; y++)
                for (var x = 0; x < countPerAxis; x++)
                    yield return new GridVector(start.X + x, start.Y + y, start.Z + z);
    }

    /// <summary>
    /// True if any corner's sign differs from the first one's. A distance of exactly 0 counts as
    /// outside, as everywhere in this class.
    /// </summary>
    static bool ContainsSurface(float[] distances, GridVector cornerCounts, GridVector cell)
    {
        var isInside = distances[cell.IndexIn(cornerCounts)] < 0;
        for (var i = 1; i < 8; i++)
            if (distances[GetCorner(cell, i).IndexIn(cornerCounts)] < 0 != isInside)
                return true;
        return false;
    }

    /// <summary>Finds a point of the surface in the cell, on the body's sharp edge if there is one.</summary>
    static Vector3 FindPoint(DistanceFunction body, float[] distances, GridVector cornerCounts,
        Vector3 origin, GridVector cell,
        float cellSize)
    {
        // A cube has 12 edges, and each can be crossed once at most.
        Span<Vector3> crossings = stackalloc Vector3[12];
        var (crossingCount, average) = (0, Vector3.Zero);
        for (var fromIndex = 0; fromIndex < 8; fromIndex++)
            for (var axisBit = 1; axisBit < 8; axisBit <<= 1)
            {
                // Corner numbers hold one bit per axis. If the bit is already set, both ends are
                // the same corner and the pair is skipped, so each edge is visited once, from its
                // lower end.
                var toIndex = fromIndex | axisBit;
                var (from, to) = (GetCorner(cell, fromIndex), GetCorner(cell, toIndex));
                var (fromDistance, toDistance) =
                    (distances[from.IndexIn(cornerCounts)], distances[to.IndexIn(cornerCounts)]);
                if (fromIndex == toIndex || fromDistance < 0 == toDistance < 0)
                    continue;
                // The signs differ, so the divisor cannot be 0. Distances of -0.1 and 0.3 give
                // -0.1 / -0.4 = 0.25, a quarter of the way along the edge.
                var fraction = fromDistance / (fromDistance - toDistance);
                crossings[crossingCount] = origin + Vector3.Lerp(from.ToVector(), to.ToVector(), fraction) * cellSize;
                average += crossings[crossingCount++];
            }
        // Needs at least one crossing, which ContainsSurface has established for this cell.
        average /= crossingCount;

        // Finds the point closest to the tangent planes at all crossings (least squares).
        const float pullToAverage = 0.04f;
        // Starting the diagonal above 0 keeps the matrix invertible when all normals are alike, as
        // on a flat face, and holds the point near the average in directions that no plane
        // determines.
        var (xx, yy, zz, xy, xz, yz, planeOffsetSum) =
            (pullToAverage, pullToAverage, pullToAverage, 0f, 0f, 0f, Vector3.Zero);
        foreach (var crossing in crossings[..crossingCount])
        {
            // The short sample distance keeps normals on the two sides of a sharp edge apart, so
            // that their planes meet at the edge.
            var normal = Facets.NormalAt(body, crossing, sampleDistance: cellSize * 0.1f);
            (xx, yy, zz, xy, xz, yz) =
                (xx + normal.X * normal.X, yy + normal.Y * normal.Y, zz + normal.Z * normal.Z,
                    xy + normal.X * normal.Y, xz + normal.X * normal.Z, yz + normal.Y * normal.Z);
            planeOffsetSum += normal * Vector3.Dot(normal, crossing - average);
        }
        Matrix4x4.Invert(new Matrix4x4(xx, xy, xz, 0, xy, yy, yz, 0, xz, yz, zz, 0, 0, 0, 0, 1), out var inverse);
        var offset = Vector3.Transform(planeOffsetSum, inverse);
        // Limits the shift to 0.8 cell sizes, because nearly parallel planes can meet far away.
        // With cells of 0.1, a shift of 0.2 is scaled by 0.4. The tiny minimum avoids dividing by
        // 0.
        return average + offset * MathF.Min(1, cellSize * 0.8f / MathF.Max(offset.Length(), 1e-6f));
    }

    /// <summary>
    /// Bits 0, 1 and 2 of the index stand for x, y and z: corner 5 is one step along x and z.
    /// </summary>
    static GridVector GetCorner(GridVector cell, int cornerIndex) =>
        new(cell.X + (cornerIndex & 1), cell.Y + (cornerIndex >> 1 & 1), cell.Z + (cornerIndex >> 2));

    /// <summary>
    /// Connects the points of the four cells around each grid edge that the surface crosses. Each cell handles the
    /// three edges at its first corner.
    /// </summary>
    static void ConnectPoints(Facets facets, float[] distances, int[] pointNumbers, GridVector cornerCounts,
        GridVector cell)
    {
        // Distances in the flat array to the next corner along x, y and z. They must match
        // IndexIn.
        ReadOnlySpan<int> indexSteps = [1, cornerCounts.X, cornerCounts.X * cornerCounts.Y];
        var index = cell.IndexIn(cornerCounts);
        var isInside = distances[index] < 0;
        for (var axis = 0; axis < 3; axis++)
        {
            var (uStep, vStep) = (indexSteps[(axis + 1) % 3], indexSteps[(axis + 2) % 3]);
            // The second test prevents negative indices at the low border of the grid.
            if (distances[index + indexSteps[axis]] < 0 == isInside || index < uStep + vStep)
                continue;
            var (a, b, c, d) =
                (pointNumbers[index] - 1, pointNumbers[index - uStep] - 1, pointNumbers[index - uStep - vStep] - 1,
                    pointNumbers[index - vStep] - 1);
            // A neighbour without a point lies where nothing was sampled, so no quad can be made.
            if (a < 0 || b < 0 || c < 0 || d < 0)
                continue;
            // The order a, b, c, d runs counterclockwise seen from the far end of the edge. That
            // is the outside only if the first corner is inside, so otherwise the order is
            // reversed.
            if (!isInside)
                (b, d) = (d, b);
            facets.AddQuad(a, b, c, d);
        }
    }

    /// <summary>
    /// Carries a block's results between the passes: the first sets Body, and the second reads it
    /// and fills SurfacePoints.
    /// </summary>
    sealed class Block(GridVector position)
    {
        public GridVector Position { get; } = position;

        public DistanceFunction Body { get; set; } = null!;

        public List<(GridVector Cell, Vector3 Point, Vector3 Normal)> SurfacePoints { get; } = [];
    }

    readonly record struct GridVector(int X, int Y, int Z)
    {
        internal GridVector Min(GridVector other) =>
            new(Math.Min(X, other.X), Math.Min(Y, other.Y), Math.Min(Z, other.Z));

        internal GridVector Max(GridVector other) =>
            new(Math.Max(X, other.X), Math.Max(Y, other.Y), Math.Max(Z, other.Z));

        internal GridVector Minus(GridVector other) => new(X - other.X, Y - other.Y, Z - other.Z);

        internal GridVector Plus(int amount) => new(X + amount, Y + amount, Z + amount);

        internal GridVector Times(int factor) => new(X * factor, Y * factor, Z * factor);

        /// <summary>
        /// The counts are those of corners, even for cells. With 25 corners along x, (1, 2, 0) has
        /// index 2 * 25 + 1 = 51.
        /// </summary>
        internal int IndexIn(GridVector cornerCounts) => (Z * cornerCounts.Y + Y) * cornerCounts.X + X;

        internal Vector3 ToVector() => new(X, Y, Z);
    }
}
