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

    /// <summary>Four indices into <see cref="Mesh.BoneNames"/>, one per byte.</summary>
    public uint BoneIndices;

    /// <summary>Four weights, one per byte. Their sum is 255.</summary>
    public uint BoneWeights;

    /// <summary>0 until <see cref="SetOutlineNormal"/> is called.</summary>
    internal uint PackedOutlineNormal;

    /// <summary>
    /// The strongest bones must come first, because the shader skips the last two if the third weight is 0. The weights
    /// may have any sum.
    /// </summary>
    public void Bind(int boneIndex0, float weight0, int boneIndex1 = 0, float weight1 = 0,
        int boneIndex2 = 0, float weight2 = 0, int boneIndex3 = 0, float weight3 = 0)
    {
        var scale = 255 / (weight0 + weight1 + weight2 + weight3);
        var (byte1, byte2, byte3) = ((uint)(weight1 * scale), (uint)(weight2 * scale), (uint)(weight3 * scale));
        BoneIndices = (uint)(boneIndex0 | boneIndex1 << 8 | boneIndex2 << 16 | boneIndex3 << 24);
        // The first weight takes the rounding error, so that the sum is 255.
        BoneWeights = (255 - byte1 - byte2 - byte3) | byte1 << 8 | byte2 << 16 | byte3 << 24;
    }

    /// <param name="direction">Leads from this vertex to its outline.</param>
    /// <param name="isHiddenOnOtherParts">If false, the outline is also drawn on parts that touch this part.</param>
    internal void SetOutlineNormal(Vector3 direction, bool isHiddenOnOtherParts = false)
    {
        PackedOutlineNormal = Pack(direction.X) | Pack(direction.Y) << 8 | Pack(direction.Z) << 16
            | Pack(isHiddenOnOtherParts ? 0 : 1) << 24;

        static uint Pack(float value) => (byte)(sbyte)MathF.Round(Math.Clamp(value, -1, 1) * 127);
    }
}
