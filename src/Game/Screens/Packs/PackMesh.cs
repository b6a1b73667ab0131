namespace Korvu.Game.Screens.Packs;

/// <summary>
/// The mesh of a pack of cards: flat at the edges, thick in the middle. The upper strip can be torn off.
/// </summary>
static class PackMesh
{
    public const float Width = 1.275f, Height = 1.7f;

    /// <summary>Where the pack tears, as a vertical texture coordinate from 0 (top) to 1 (bottom).</summary>
    public const float TearLine = 0.16f;

    const int Columns = 28;
    const float MaxHalfThickness = 0.19f, ToothHeight = 0.011f;

    /// <summary>The part that is torn off. Its origin is at its centre.</summary>
    public static Mesh Strip { get; } = CreateMesh("Strip", 0, TearLine, 5, GetHeight(TearLine / 2));

    public static Mesh Pouch { get; } = CreateMesh("Pouch", TearLine, 1, 22, 0);

    /// <summary>Converts a vertical texture coordinate to a height above the lower edge of the pack.</summary>
    public static float GetHeight(float v) => (1 - v) * Height;

    static Mesh CreateMesh(string name, float top, float bottom, int rows, float originHeight)
    {
        var mesh = new Mesh(name);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            var start = mesh.Vertices.Count;
            for (var row = 0; row <= rows; row++)
                for (var column = 0; column <= Columns; column++)
                {
                    var (u, v) = ((float)column / Columns, top + (bottom - top) * row / rows);
                    if (v == TearLine)
                        v += column % 2 == 0 ? ToothHeight : -ToothHeight;
                    mesh.AddVertex(new Vertex(
                        new((u - 0.5f) * Width, GetHeight(v) - originHeight, side * GetHalfThickness(u, v)),
                        GetNormal(u, v, side), new(u, v)));
                    if (row == 0 || column == 0)
                        continue;
                    var index = start + row * (Columns + 1) + column;
                    var (left, above) = (index - 1, index - Columns - 1);
                    AddTriangle(above - 1, above, left);
                    AddTriangle(above, index, left);
                }

            void AddTriangle(int a, int b, int c) => mesh.AddTriangle(a, side < 0 ? b : c, side < 0 ? c : b);
        }
        mesh.SmoothOutline();
        return mesh;
    }

    static float GetHalfThickness(float u, float v)
    {
        var roundness = 1 - MathF.Pow(MathF.Abs(2 * u - 1), 3.2f);
        return MaxHalfThickness * MathF.Max(roundness, 0) * SmoothStep(v / 0.24f) * SmoothStep((1 - v) / 0.42f)
            + 0.004f;
    }

    static Vector3 GetNormal(float u, float v, int side)
    {
        const float step = 0.01f;
        var slopeX = (GetHalfThickness(u + step, v) - GetHalfThickness(u - step, v)) / (2 * step * Width);
        var slopeY = -(GetHalfThickness(u, v + step) - GetHalfThickness(u, v - step)) / (2 * step * Height);
        return Vector3.Normalize(new(-slopeX, -slopeY, side));
    }

    static float SmoothStep(float x)
    {
        x = Math.Clamp(x, 0, 1);
        return x * x * (3 - 2 * x);
    }
}
