namespace Korvu.Game.Screens.Packs;

/// <summary>The mesh of a pack: flat at the edges, thick in the middle. Its two parts meet in a zigzag line.</summary>
static class PouchShape
{
    public const float Width = 1.275f, Height = 1.7f;

    /// <summary>Where the pack tears, from 0 at its upper edge to 1 at its lower edge.</summary>
    public const float TearLine = 0.16f;

    const int Columns = 28;
    const float Depth = 0.19f, ToothHeight = 0.011f;

    /// <summary>The part that is torn off. Its origin is in its middle.</summary>
    public static Mesh Strip { get; } = Make("Strip", 0, TearLine, 5, HeightOf(TearLine / 2));

    public static Mesh Body { get; } = Make("Pouch", TearLine, 1, 22, 0);

    /// <summary>Converts a vertical texture coordinate to a height above the foot of the pack.</summary>
    public static float HeightOf(float down) => (1 - down) * Height;

    static Mesh Make(string name, float from, float to, int rows, float origin)
    {
        var mesh = new Mesh(name);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            var start = mesh.Vertices.Count;
            for (var row = 0; row <= rows; row++)
                for (var column = 0; column <= Columns; column++)
                {
                    var (across, down) = ((float)column / Columns, from + (to - from) * row / rows);
                    if (down == TearLine)
                        down += column % 2 == 0 ? ToothHeight : -ToothHeight;
                    mesh.AddVertex(new Vertex(
                        new((across - 0.5f) * Width, HeightOf(down) - origin, side * Bulge(across, down)),
                        Normal(across, down, side), new(across, down)));
                    if (row == 0 || column == 0)
                        continue;
                    var here = start + row * (Columns + 1) + column;
                    var (left, above) = (here - 1, here - Columns - 1);
                    Add(above - 1, above, left);
                    Add(above, here, left);
                }

            void Add(int a, int b, int c) => mesh.AddTriangle(a, side < 0 ? b : c, side < 0 ? c : b);
        }
        mesh.SmoothOutline();
        return mesh;
    }

    static float Bulge(float across, float down)
    {
        var side = 1 - MathF.Pow(MathF.Abs(2 * across - 1), 3.2f);
        return Depth * MathF.Max(side, 0) * Smooth(down / 0.24f) * Smooth((1 - down) / 0.42f) + 0.004f;
    }

    static Vector3 Normal(float across, float down, int side)
    {
        const float step = 0.01f;
        var alongX = (Bulge(across + step, down) - Bulge(across - step, down)) / (2 * step * Width);
        var alongY = -(Bulge(across, down + step) - Bulge(across, down - step)) / (2 * step * Height);
        return Vector3.Normalize(new(-alongX, -alongY, side));
    }

    static float Smooth(float x)
    {
        x = Math.Clamp(x, 0, 1);
        return x * x * (3 - 2 * x);
    }
}
