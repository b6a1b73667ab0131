namespace Korvu.Engine.Modelling;

/// <summary>Turns a body into triangles of about one size: one point in each cell of a grid that the surface passes through.</summary>
static class SurfaceNets
{
    const int BlockSize = 8;

    // No body reaches farther from the middle of the model than this.
    static readonly Vector3 Low = new(-2.4f, -0.8f, -2.4f), High = new(2.4f, 4f, 2.4f);

    internal static Facets Build(Field body, float cell)
    {
        var blocks = FindBlocks(body, cell);
        var facets = new Facets();
        if (blocks.Count == 0)
            return facets;

        var first = blocks.Aggregate((a, b) => a.Min(b));
        var size = blocks.Aggregate((a, b) => a.Max(b)).Minus(first).Plus(1).Times(BlockSize).Plus(1);
        var values = new float[size.X * size.Y * size.Z];
        var origin = Low + first.Times(BlockSize).ToVector() * cell;
        Parallel.ForEach(blocks, block =>
        {
            foreach (var corner in Corners(block.Minus(first), BlockSize + 1))
                values[corner.IndexIn(size)] = body(origin + corner.ToVector() * cell);
        });

        var pointOf = new int[values.Length];
        var cells = new List<Cell>();
        foreach (var block in blocks)
            foreach (var corner in Corners(block.Minus(first), BlockSize))
                if (Crossing(values, size, corner) is { } middle)
                {
                    cells.Add(corner);
                    facets.Points.Add(origin + middle * cell);
                    pointOf[corner.IndexIn(size)] = facets.Points.Count;
                }
        facets.Settle(body, cell);
        foreach (var corner in cells)
            Connect(facets, values, pointOf, size, corner);
        return facets;
    }

    /// <summary>The blocks of cells that the surface may pass through; most of space is far from it.</summary>
    static List<Cell> FindBlocks(Field body, float cell)
    {
        var edge = cell * BlockSize;
        var reach = edge * 0.87f * 1.5f;
        var found = new List<Cell>();
        var count = (High - Low) / edge;
        for (var z = 0; z < count.Z; z++)
            for (var y = 0; y < count.Y; y++)
                for (var x = 0; x < count.X; x++)
                    if (MathF.Abs(body(Low + (new Vector3(x, y, z) + new Vector3(0.5f)) * edge)) < reach)
                        found.Add(new Cell(x, y, z));
        return found;
    }

    static IEnumerable<Cell> Corners(Cell block, int count)
    {
        var start = block.Times(BlockSize);
        for (var z = 0; z < count; z++)
            for (var y = 0; y < count; y++)
                for (var x = 0; x < count; x++)
                    yield return new Cell(start.X + x, start.Y + y, start.Z + z);
    }

    /// <summary>The middle of the places where the surface cuts the edges of a cell, or null where it does not.</summary>
    static Vector3? Crossing(float[] values, Cell size, Cell cell)
    {
        Span<float> corners = stackalloc float[8];
        var inside = 0;
        for (var i = 0; i < 8; i++)
        {
            corners[i] = values[new Cell(cell.X + (i & 1), cell.Y + (i >> 1 & 1), cell.Z + (i >> 2)).IndexIn(size)];
            inside += corners[i] < 0 ? 1 : 0;
        }
        if (inside is 0 or 8)
            return null;

        var (sum, count) = (Vector3.Zero, 0);
        for (var a = 0; a < 8; a++)
            for (var bit = 1; bit < 8; bit <<= 1)
            {
                var b = a | bit;
                if (a == b || corners[a] < 0 == corners[b] < 0)
                    continue;
                sum += Vector3.Lerp(Offset(a), Offset(b), corners[a] / (corners[a] - corners[b]));
                count++;
            }
        return cell.ToVector() + sum / count;

        static Vector3 Offset(int corner) => new(corner & 1, corner >> 1 & 1, corner >> 2);
    }

    /// <summary>Joins the four cells around each edge that starts at this cell and that the surface cuts.</summary>
    static void Connect(Facets facets, float[] values, int[] pointOf, Cell size, Cell cell)
    {
        ReadOnlySpan<int> steps = [1, size.X, size.X * size.Y];
        var index = cell.IndexIn(size);
        var inside = values[index] < 0;
        for (var axis = 0; axis < 3; axis++)
        {
            var (u, v) = (steps[(axis + 1) % 3], steps[(axis + 2) % 3]);
            if (values[index + steps[axis]] < 0 == inside || index < u + v)
                continue;
            var (a, b, c, d) = (pointOf[index] - 1, pointOf[index - u] - 1, pointOf[index - u - v] - 1, pointOf[index - v] - 1);
            if (a < 0 || b < 0 || c < 0 || d < 0)
                continue;
            if (!inside)
                (b, d) = (d, b);
            facets.AddQuad(a, b, c, d);
        }
    }

    readonly record struct Cell(int X, int Y, int Z)
    {
        internal Cell Min(Cell other) => new(Math.Min(X, other.X), Math.Min(Y, other.Y), Math.Min(Z, other.Z));

        internal Cell Max(Cell other) => new(Math.Max(X, other.X), Math.Max(Y, other.Y), Math.Max(Z, other.Z));

        internal Cell Minus(Cell other) => new(X - other.X, Y - other.Y, Z - other.Z);

        internal Cell Plus(int by) => new(X + by, Y + by, Z + by);

        internal Cell Times(int by) => new(X * by, Y * by, Z * by);

        internal int IndexIn(Cell size) => (Z * size.Y + Y) * size.X + X;

        internal Vector3 ToVector() => new(X, Y, Z);
    }
}
