namespace Korvu.Engine.Modelling;

/// <summary>
/// Converts a body into triangles of similar size. A grid divides the space into cells. Each cell through which the
/// surface passes gets one point.
/// </summary>
static class SurfaceNets
{
    // The cells are grouped in blocks of 8 x 8 x 8. Blocks far from the surface are skipped.
    const int BlockSize = 8;

    // Bodies must lie within these limits.
    static readonly Vector3 Low = new(-2.4f, -0.8f, -2.4f), High = new(2.4f, 4f, 2.4f);

    /// <summary>
    /// Creates the triangles of a body. To save time, <paramref name="getBodyWithin"/> takes the centre and the radius
    /// of a sphere and returns a simpler body that is only correct inside it.
    /// </summary>
    internal static Facets Build(Solid body, Func<Vector3, float, Solid> getBodyWithin, float cellSize)
    {
        var facets = new Facets();
        var blockPositions = FindBlocks(body, cellSize);
        if (blockPositions.Count == 0)
            return facets;

        var lowestPosition = blockPositions.Aggregate((a, b) => a.Min(b));
        var highestPosition = blockPositions.Aggregate((a, b) => a.Max(b));
        var gridSize = highestPosition.Minus(lowestPosition).Plus(1).Times(BlockSize).Plus(1);
        var distances = new float[gridSize.X * gridSize.Y * gridSize.Z];
        var origin = Low + lowestPosition.Times(BlockSize).ToVector() * cellSize;
        var blocks = blockPositions.Select(position => new Block(position.Minus(lowestPosition))).ToList();
        Parallel.ForEach(blocks, block =>
        {
            var halfBlock = new Vector3(cellSize * BlockSize / 2);
            block.Body = getBodyWithin(origin + block.Position.Times(BlockSize).ToVector() * cellSize + halfBlock,
                halfBlock.Length() + cellSize * 2);
            foreach (var corner in GetGridPositions(block.Position, BlockSize + 1))
                distances[corner.IndexIn(gridSize)] = block.Body(origin + corner.ToVector() * cellSize);
        });
        Parallel.ForEach(blocks, block =>
        {
            foreach (var cell in GetGridPositions(block.Position, BlockSize))
            {
                if (!ContainsSurface(distances, gridSize, cell))
                    continue;
                var point = FindPoint(block.Body, distances, gridSize, origin, cell, cellSize);
                block.SurfacePoints.Add((cell, point, Facets.NormalAt(block.Body, point, cellSize * 0.8f)));
            }
        });

        // The point of each cell, counted from 1. Cells without a point have 0.
        var pointNumbers = new int[distances.Length];
        foreach (var (cell, point, normal) in blocks.SelectMany(block => block.SurfacePoints))
        {
            facets.Points.Add(point);
            facets.Normals.Add(normal);
            pointNumbers[cell.IndexIn(gridSize)] = facets.Points.Count;
        }
        foreach (var block in blocks)
            foreach (var (cell, _, _) in block.SurfacePoints)
                Connect(facets, distances, pointNumbers, gridSize, cell);
        facets.SmoothEdgeNormals();
        return facets;
    }

    /// <summary>Finds the blocks through which the surface may pass.</summary>
    static List<GridVector> FindBlocks(Solid body, float cellSize)
    {
        var blockLength = cellSize * BlockSize;
        var maxDistance = blockLength * 0.87f * 1.5f;
        var blockPositions = new List<GridVector>();
        var count = (High - Low) / blockLength;
        for (var z = 0; z < count.Z; z++)
            for (var y = 0; y < count.Y; y++)
                for (var x = 0; x < count.X; x++)
                    if (MathF.Abs(body(Low + (new Vector3(x, y, z) + new Vector3(0.5f)) * blockLength)) < maxDistance)
                        blockPositions.Add(new GridVector(x, y, z));
        return blockPositions;
    }

    static IEnumerable<GridVector> GetGridPositions(GridVector blockPosition, int countPerAxis)
    {
        var start = blockPosition.Times(BlockSize);
        for (var z = 0; z < countPerAxis; z++)
            for (var y = 0; y < countPerAxis; y++)
                for (var x = 0; x < countPerAxis; x++)
                    yield return new GridVector(start.X + x, start.Y + y, start.Z + z);
    }

    static bool ContainsSurface(float[] distances, GridVector gridSize, GridVector cell)
    {
        var isInside = distances[cell.IndexIn(gridSize)] < 0;
        for (var i = 1; i < 8; i++)
            if (distances[Corner(cell, i).IndexIn(gridSize)] < 0 != isInside)
                return true;
        return false;
    }

    /// <summary>
    /// Finds the best position for the point of a cell, based on where the surface crosses the cell's edges. Where
    /// the body has a sharp edge, the point lies exactly on it.
    /// </summary>
    static Vector3 FindPoint(Solid body, float[] distances, GridVector gridSize, Vector3 origin, GridVector cell,
        float cellSize)
    {
        Span<Vector3> crossings = stackalloc Vector3[12];
        var (count, center) = (0, Vector3.Zero);
        for (var a = 0; a < 8; a++)
            for (var bit = 1; bit < 8; bit <<= 1)
            {
                var b = a | bit;
                var (from, to) = (Corner(cell, a), Corner(cell, b));
                var (fromDistance, toDistance) = (distances[from.IndexIn(gridSize)], distances[to.IndexIn(gridSize)]);
                if (a == b || fromDistance < 0 == toDistance < 0)
                    continue;
                var fraction = fromDistance / (fromDistance - toDistance);
                crossings[count] = origin + Vector3.Lerp(from.ToVector(), to.ToVector(), fraction) * cellSize;
                center += crossings[count++];
            }
        center /= count;

        // Finds the point closest to the tangent planes at all crossings (least squares), with a slight pull towards
        // the centre of the crossings.
        const float centerWeight = 0.04f;
        var (xx, yy, zz, xy, xz, yz, planeOffset) =
            (centerWeight, centerWeight, centerWeight, 0f, 0f, 0f, Vector3.Zero);
        foreach (var crossing in crossings[..count])
        {
            var n = Facets.NormalAt(body, crossing, cellSize * 0.1f);
            (xx, yy, zz, xy, xz, yz) =
                (xx + n.X * n.X, yy + n.Y * n.Y, zz + n.Z * n.Z, xy + n.X * n.Y, xz + n.X * n.Z, yz + n.Y * n.Z);
            planeOffset += n * Vector3.Dot(n, crossing - center);
        }
        Matrix4x4.Invert(new Matrix4x4(xx, xy, xz, 0, xy, yy, yz, 0, xz, yz, zz, 0, 0, 0, 0, 1), out var inverse);
        var offset = Vector3.Transform(planeOffset, inverse);
        return center + offset * MathF.Min(1, cellSize * 0.8f / MathF.Max(offset.Length(), 1e-6f));
    }

    static GridVector Corner(GridVector cell, int corner) =>
        new(cell.X + (corner & 1), cell.Y + (corner >> 1 & 1), cell.Z + (corner >> 2));

    /// <summary>
    /// Connects the points of the four cells around each grid edge that the surface crosses. Each cell handles the
    /// three edges at its first corner.
    /// </summary>
    static void Connect(Facets facets, float[] distances, int[] pointNumbers, GridVector gridSize, GridVector cell)
    {
        ReadOnlySpan<int> steps = [1, gridSize.X, gridSize.X * gridSize.Y];
        var index = cell.IndexIn(gridSize);
        var isInside = distances[index] < 0;
        for (var axis = 0; axis < 3; axis++)
        {
            var (u, v) = (steps[(axis + 1) % 3], steps[(axis + 2) % 3]);
            if (distances[index + steps[axis]] < 0 == isInside || index < u + v)
                continue;
            var (a, b, c, d) =
                (pointNumbers[index] - 1, pointNumbers[index - u] - 1, pointNumbers[index - u - v] - 1,
                    pointNumbers[index - v] - 1);
            if (a < 0 || b < 0 || c < 0 || d < 0)
                continue;
            if (!isInside)
                (b, d) = (d, b);
            facets.AddQuad(a, b, c, d);
        }
    }

    sealed class Block(GridVector position)
    {
        public GridVector Position { get; } = position;

        public Solid Body { get; set; } = null!;

        public List<(GridVector Cell, Vector3 Point, Vector3 Normal)> SurfacePoints { get; } = [];
    }

    readonly record struct GridVector(int X, int Y, int Z)
    {
        internal GridVector Min(GridVector other) =>
            new(Math.Min(X, other.X), Math.Min(Y, other.Y), Math.Min(Z, other.Z));

        internal GridVector Max(GridVector other) =>
            new(Math.Max(X, other.X), Math.Max(Y, other.Y), Math.Max(Z, other.Z));

        internal GridVector Minus(GridVector other) => new(X - other.X, Y - other.Y, Z - other.Z);

        internal GridVector Plus(int by) => new(X + by, Y + by, Z + by);

        internal GridVector Times(int by) => new(X * by, Y * by, Z * by);

        internal int IndexIn(GridVector gridSize) => (Z * gridSize.Y + Y) * gridSize.X + X;

        internal Vector3 ToVector() => new(X, Y, Z);
    }
}
