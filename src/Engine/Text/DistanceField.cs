namespace Korvu.Engine.Text;

/// <summary>
/// Turns the coverage of a shape into the distance to its edge: 1 deep inside, 0.5 on the edge, 0 far outside.
/// The exact transform of Felzenszwalb and Huttenlocher, with smooth edge pixels read as parts of a pixel.
/// </summary>
static class DistanceField
{
    const float Far = 1e10f;

    public static void Measure(ReadOnlySpan<byte> coverage, Span<byte> distances, int width, int height, float reach)
    {
        var outside = new float[width * height];
        var inside = new float[width * height];
        for (var i = 0; i < outside.Length; i++)
        {
            var toEdge = 0.5f - coverage[i] / 255f;
            outside[i] = coverage[i] == 0 ? Far : toEdge > 0 ? toEdge * toEdge : 0;
            inside[i] = coverage[i] == 255 ? Far : toEdge < 0 ? toEdge * toEdge : 0;
        }
        var scratch = new Scratch(Math.Max(width, height));
        Spread(outside, width, height, scratch);
        Spread(inside, width, height, scratch);
        for (var i = 0; i < outside.Length; i++)
        {
            var distance = MathF.Sqrt(outside[i]) - MathF.Sqrt(inside[i]);
            distances[i] = (byte)(Math.Clamp(0.5f - distance / (2 * reach), 0, 1) * 255 + 0.5f);
        }
    }

    static void Spread(float[] grid, int width, int height, Scratch scratch)
    {
        for (var x = 0; x < width; x++)
            SpreadLine(grid, x, width, height, scratch);
        for (var y = 0; y < height; y++)
            SpreadLine(grid, y * width, 1, width, scratch);
    }

    /// <summary>Squared distances along one line: the lower envelope of the parabolas that stand on its points.</summary>
    static void SpreadLine(float[] grid, int start, int step, int count, Scratch scratch)
    {
        var (heights, tops, bounds) = scratch;
        for (var i = 0; i < count; i++)
            heights[i] = grid[start + i * step];
        (tops[0], bounds[0], bounds[1]) = (0, -Far, Far);
        for (int i = 1, last = 0; i < count; i++)
        {
            float crossing;
            do
            {
                var top = tops[last];
                crossing = (heights[i] - heights[top] + (float)i * i - (float)top * top) / (2 * (i - top));
            }
            while (crossing <= bounds[last] && --last >= 0);
            last++;
            (tops[last], bounds[last], bounds[last + 1]) = (i, crossing, Far);
        }
        for (int i = 0, at = 0; i < count; i++)
        {
            while (bounds[at + 1] < i)
                at++;
            var away = i - tops[at];
            grid[start + i * step] = heights[tops[at]] + away * away;
        }
    }

    sealed record Scratch(float[] Heights, int[] Tops, float[] Bounds)
    {
        public Scratch(int length) : this(new float[length], new int[length], new float[length + 1]) { }
    }
}
