using System.Runtime.InteropServices;

namespace Korvu.Engine.Rendering;

/// <summary>One corner of a mesh, laid out as the graphics card reads it.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex(Vector3 position, Vector3 normal = default, Vector2 uv = default)
{
    public Vector3 Position = position;
    public Vector3 Normal = normal;

    /// <summary>Across and down the picture: (0, 0) is its upper left corner.</summary>
    public Vector2 Uv = uv;

    public Color32 Color = Rendering.Color.White;

    /// <summary>
    /// Up to four indices into <see cref="Mesh.Bones"/>, one a byte, and how much each counts, as bytes that sum to
    /// 255.
    /// </summary>
    public uint Bones;
    public uint Weights;

    /// <summary>The direction in which the outline grows; see <see cref="Mesh.SmoothOutline"/>.</summary>
    internal uint OutlineNormal;

    /// <summary>Ties the vertex to bones, the strongest first; the weights need not sum to 1.</summary>
    public void Bind(int bone0, float weight0, int bone1 = 0, float weight1 = 0, int bone2 = 0, float weight2 = 0,
        int bone3 = 0, float weight3 = 0)
    {
        var scale = 255 / (weight0 + weight1 + weight2 + weight3);
        var (b1, b2, b3) = ((uint)(weight1 * scale), (uint)(weight2 * scale), (uint)(weight3 * scale));
        Bones = (uint)(bone0 | bone1 << 8 | bone2 << 16 | bone3 << 24);
        // The first takes what rounding left, so that the sum is exact.
        Weights = (255 - b1 - b2 - b3) | b1 << 8 | b2 << 16 | b3 << 24;
    }
}
