using System.Runtime.InteropServices;

namespace Korvu.Engine.Rendering;

[StructLayout(LayoutKind.Sequential)]
public struct Vertex(Vector3 position, Vector3 normal = default, Vector2 uv = default)
{
    public Vector3 Position = position;
    public Vector3 Normal = normal;

    /// <summary>(0, 0) is the upper left corner of the texture.</summary>
    public Vector2 Uv = uv;

    public Color32 Color = Rendering.Color.White;

    /// <summary>Four indices into <see cref="Mesh.Bones"/>, one per byte.</summary>
    public uint Bones;

    /// <summary>Four weights, one per byte. Their sum is 255.</summary>
    public uint Weights;

    internal uint OutlineNormal;

    /// <summary>The strongest bones must come first. The weights may have any sum.</summary>
    public void Bind(int bone0, float weight0, int bone1 = 0, float weight1 = 0,
        int bone2 = 0, float weight2 = 0, int bone3 = 0, float weight3 = 0)
    {
        var scale = 255 / (weight0 + weight1 + weight2 + weight3);
        var (byte1, byte2, byte3) = ((uint)(weight1 * scale), (uint)(weight2 * scale), (uint)(weight3 * scale));
        Bones = (uint)(bone0 | bone1 << 8 | bone2 << 16 | bone3 << 24);
        // The first weight takes the rounding error, so that the sum is 255.
        Weights = (255 - byte1 - byte2 - byte3) | byte1 << 8 | byte2 << 16 | byte3 << 24;
    }
}
