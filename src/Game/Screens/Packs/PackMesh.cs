/*
 * Generates the two meshes of a pack once, as grids with a front and a back. Both take thickness
 * and normals from the same functions of the texture coordinates and have equal columns, so their
 * edges fit together at the tear line.
 */
namespace Korvu.Game.Screens.Packs;

/// <summary>A pack of cards whose upper strip can be torn off.</summary>
static class PackMesh
{
    public const float Width = 1.275f, Height = 1.7f;

    /// <summary>A vertical texture coordinate: 0 is the top of the pack and 1 the bottom.</summary>
    public const float TearLineV = 0.16f;

    const int ColumnCount = 28;
    const float MaxHalfThickness = 0.19f, ZigzagOffsetV = 0.011f;

    /// <summary>The origin of this mesh is at its centre.</summary>
    public static Mesh Strip { get; } = CreateMesh("Strip", topV: 0, bottomV: TearLineV, rowCount: 5,
        originHeight: GetHeightAboveBottom(TearLineV / 2));

    public static Mesh Pouch { get; } = CreateMesh("Pouch", topV: TearLineV, bottomV: 1, rowCount: 22,
        originHeight: 0);

    public static float GetHeightAboveBottom(float v) => (1 - v) * Height;

    static Mesh CreateMesh(string name, float topV, float bottomV, int rowCount, float originHeight)
    {
        var mesh = new Mesh(name);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            var firstVertexIndex = mesh.Vertices.Count;
            for (var row = 0; row <= rowCount; row++)
                for (var column = 0; column <= ColumnCount; column++)
                {
                    var (u, v) = ((float)column / ColumnCount, topV + (bottomV - topV) * row / rowCount);
                    // Only the row on the tear line is shifted: even columns down, odd ones up.
                    // Strip and pouch shift it alike, so no gap shows while the pack is closed.
                    if (v == TearLineV)
                        v += column % 2 == 0 ? ZigzagOffsetV : -ZigzagOffsetV;
                    mesh.AddVertex(new Vertex(
                        new((u - 0.5f) * Width, GetHeightAboveBottom(v) - originHeight, side * GetHalfThickness(u, v)),
                        GetNormal(u, v, side), new(u, v)));
                    // The first row and column have no neighbours above or to the left to form a
                    // square with.
                    if (row == 0 || column == 0)
                        continue;
                    // A row has 29 vertices. In the first side, row 1, column 1 is vertex 30, with
                    // 29 to its left and 1 above.
                    var vertexIndex = firstVertexIndex + row * (ColumnCount + 1) + column;
                    var (leftIndex, aboveIndex) = (vertexIndex - 1, vertexIndex - ColumnCount - 1);
                    AddOutwardTriangle(aboveIndex - 1, aboveIndex, leftIndex);
                    AddOutwardTriangle(aboveIndex, vertexIndex, leftIndex);
                }

            // The back needs the opposite winding, or its triangles would face inwards.
            void AddOutwardTriangle(int a, int b, int c) => mesh.AddTriangle(a, side < 0 ? b : c, side < 0 ? c : b);
        }
        mesh.PreventGapsInOutline();
        return mesh;
    }

    static float GetHalfThickness(float u, float v)
    {
        // Falls from 1 in the middle to 0 at the sides. GetNormal also samples just beyond them,
        // where it is negative, hence the Max below.
        var roundness = 1 - MathF.Pow(MathF.Abs(2 * u - 1), 3.2f);
        return MaxHalfThickness * MathF.Max(roundness, 0) * SmoothStep(v / 0.24f) * SmoothStep((1 - v) / 0.42f)
            + 0.004f;
    }

    static Vector3 GetNormal(float u, float v, int side)
    {
        const float step = 0.01f;
        var slopeX = (GetHalfThickness(u + step, v) - GetHalfThickness(u - step, v)) / (2 * step * Width);
        // Negated because v grows downwards while Y grows upwards.
        var slopeY = -(GetHalfThickness(u, v + step) - GetHalfThickness(u, v - step)) / (2 * step * Height);
        return Vector3.Normalize(new(-slopeX, -slopeY, side));
    }

    static float SmoothStep(float x)
    {
        x = Math.Clamp(x, 0, 1);
        return x * x * (3 - 2 * x);
    }
}
