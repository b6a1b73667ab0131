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

    /// <summary>Up to four indices into <see cref="Mesh.Bones"/>, one per byte.</summary>
    public uint Bones;

    /// <summary>How strongly each of these bones moves the vertex, one byte per bone. The sum is 255.</summary>
    public uint Weights;

    /// <summary>The direction from the vertex to its outline. See <see cref="Mesh.PackDirection"/>.</summary>
    internal uint OutlineNormal;

    /// <summary>
    /// Connects the vertex to up to four bones, starting with the strongest. Only the ratio of the weights matters.
    /// </summary>
    public void Bind(int bone0, float weight0, int bone1 = 0, float weight1 = 0, int bone2 = 0, float weight2 = 0,
        int bone3 = 0, float weight3 = 0)
    {
        var scale = 255 / (weight0 + weight1 + weight2 + weight3);
        var (w1, w2, w3) = ((uint)(weight1 * scale), (uint)(weight2 * scale), (uint)(weight3 * scale));
        Bones = (uint)(bone0 | bone1 << 8 | bone2 << 16 | bone3 << 24);
        // The first weight gets the rounding error, so that the sum is exact.
        Weights = (255 - w1 - w2 - w3) | w1 << 8 | w2 << 16 | w3 << 24;
    }
}
