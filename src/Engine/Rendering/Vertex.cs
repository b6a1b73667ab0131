using System.Runtime.InteropServices;

namespace Korvu.Engine.Rendering;

/// <summary>A vertex in the memory layout of the graphics card.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex(Vector3 position, Vector3 normal = default, Vector2 uv = default)
{
    public Vector3 Position = position;
    public Vector3 Normal = normal;

    /// <summary>The texture coordinates, starting with (0, 0) in the upper left corner.</summary>
    public Vector2 Uv = uv;

    public Color32 Color = Rendering.Color.White;

    /// <summary>
    /// Up to four indices into <see cref="Mesh.Bones"/>, one per byte. Their weights are also bytes, which add up to
    /// 255.
    /// </summary>
    public uint Bones;
    public uint Weights;

    /// <summary>The direction in which the outline is extended. See <see cref="Mesh.SmoothOutline"/>.</summary>
    internal uint OutlineNormal;

    /// <summary>
    /// Connects the vertex to bones, starting with the strongest. The weights are scaled so that their sum is correct.
    /// </summary>
    public void Bind(int bone0, float weight0, int bone1 = 0, float weight1 = 0, int bone2 = 0, float weight2 = 0,
        int bone3 = 0, float weight3 = 0)
    {
        var scale = 255 / (weight0 + weight1 + weight2 + weight3);
        var (b1, b2, b3) = ((uint)(weight1 * scale), (uint)(weight2 * scale), (uint)(weight3 * scale));
        Bones = (uint)(bone0 | bone1 << 8 | bone2 << 16 | bone3 << 24);
        // The first weight gets the rounding error, so that the sum is exact.
        Weights = (255 - b1 - b2 - b3) | b1 << 8 | b2 << 16 | b3 << 24;
    }
}
