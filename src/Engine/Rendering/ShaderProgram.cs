using System.Text;
using Raylib_cs;

namespace Korvu.Engine.Rendering;

/// <summary>A shader that was compiled with certain keywords.</summary>
sealed class ShaderProgram
{
    readonly Dictionary<string, int> locations = [];
    readonly uint id;

    public unsafe ShaderProgram(string name, string vertex, string fragment)
    {
        GpuSession = Gpu.SessionNumber;
        fixed (byte* vertexCode = ToCString(vertex), fragmentCode = ToCString(fragment))
            id = Rlgl.LoadShaderCode((sbyte*)vertexCode, (sbyte*)fragmentCode);
        // If the compilation fails, Raylib returns its default shader, which would draw nonsense.
        if (id == 0 || id == Rlgl.GetShaderIdDefault())
            throw new InvalidOperationException($"The shader '{name}' does not compile; the lines above say why.");
        World = Locate("_World");
        Bones = Locate("_Bones");
    }

    public int GpuSession { get; }

    /// <summary>The location of the uniform for the pose of a rigid mesh.</summary>
    public int World { get; }

    /// <summary>The location of the uniform for the poses of all bones.</summary>
    public int Bones { get; }

    /// <summary>The number of the view whose uniforms were set last. They stay set between draw calls.</summary>
    public int CurrentViewNumber { get; set; }

    /// <summary>The material whose uniforms were set last, and its version at that time.</summary>
    public (Material? Material, int Version) CurrentMaterial { get; set; }

    public void Use() => Rlgl.EnableShader(id);

    /// <summary>Returns the location of a uniform, or -1 if the program does not use it.</summary>
    public unsafe int Locate(string uniform)
    {
        if (locations.TryGetValue(uniform, out var location))
            return location;
        fixed (byte* text = ToCString(uniform))
            return locations[uniform] = Rlgl.GetLocationUniform(id, (sbyte*)text);
    }

    public void Set(string uniform, in Matrix4x4 value) => Set(Locate(uniform), value);

    public static void Set(int location, in Matrix4x4 value)
    {
        if (location >= 0)
            Rlgl.SetUniformMatrix(location, value);
    }

    public void Set(string uniform, Vector4 value) => Set(uniform, value, ShaderUniformDataType.Vec4);

    public void Set(string uniform, Vector3 value) => Set(uniform, value, ShaderUniformDataType.Vec3);

    public void Set(string uniform, float value) => Set(uniform, value, ShaderUniformDataType.Float);

    public void SetTextureSlot(string uniform, int slot) => Set(uniform, slot, ShaderUniformDataType.Int);

    public unsafe void SetBones(ReadOnlySpan<Vector4> rows)
    {
        fixed (Vector4* values = rows)
            Rlgl.SetUniform(Bones, values, (int)ShaderUniformDataType.Vec4, rows.Length);
    }

    unsafe void Set<T>(string uniform, T value, ShaderUniformDataType type) where T : unmanaged
    {
        if (Locate(uniform) is >= 0 and var location)
            Rlgl.SetUniform(location, &value, (int)type, 1);
    }

    static byte[] ToCString(string text) => Encoding.UTF8.GetBytes(text + '\0');
}
