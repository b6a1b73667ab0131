/*
 * Wraps one compiled GPU program and sends values to its uniforms. The constructor compiles the
 * sources and looks up the two locations that are needed most directly; other uniforms are found
 * by name and remembered. Call Use before any setter, because OpenGL writes uniforms to the
 * program that is currently enabled.
 */
using System.Text;
using Raylib_cs;

namespace Korvu.Engine.Rendering;

/// <summary>A <see cref="Shader"/>, compiled with certain #defines, such as SKINNED for meshes with bones.</summary>
sealed class ShaderProgram
{
    /// <summary>
    /// Also remembers -1 for uniforms that the program does not have, so they are not looked up
    /// again.
    /// </summary>
    readonly Dictionary<string, int> locationsByUniform = [];
    readonly uint id;

    public unsafe ShaderProgram(string name, string vertexSource, string fragmentSource)
    {
        // Shader.GetProgram compares this number with the current window to decide whether the
        // program still exists.
        WindowNumber = Gpu.WindowNumber;
        fixed (byte* vertexCode = ToCString(vertexSource), fragmentCode = ToCString(fragmentSource))
            id = Rlgl.LoadShaderCode((sbyte*)vertexCode, (sbyte*)fragmentCode);
        // If the compilation fails, Raylib returns its default shader.
        if (id == 0 || id == Rlgl.GetShaderIdDefault())
            throw new InvalidOperationException($"The shader '{name}' does not compile; the lines above say why.");
        World = GetUniformLocation("_World");
        BonesLocation = GetUniformLocation("_Bones");
    }

    /// <summary>The program can only be used while the window with this number is open.</summary>
    public int WindowNumber { get; }

    /// <summary>The location of the uniform for the pose of a rigid mesh.</summary>
    public int World { get; }

    public int BonesLocation { get; }

    /// <summary>
    /// Starts at 0 in a new program and changes only when a user of the program assigns it.
    /// </summary>
    public int AppliedViewVersion { get; set; }

    public (Material? Material, int Version) AppliedMaterial { get; set; }

    public void Use() => Rlgl.EnableShader(id);

    public unsafe int GetUniformLocation(string uniform)
    {
        // The compiler removes uniforms that a shader does not use, so a location of -1 is a
        // normal result and not an error.
        if (locationsByUniform.TryGetValue(uniform, out var location))
            return location;
        fixed (byte* utf8Name = ToCString(uniform))
            return locationsByUniform[uniform] = Rlgl.GetLocationUniform(id, (sbyte*)utf8Name);
    }

    public void Set(string uniform, in Matrix4x4 value) => Set(GetUniformLocation(uniform), value);

    public static void Set(int location, in Matrix4x4 value)
    {
        // A negative location means that the program lacks the uniform, so the value is dropped.
        // Callers can therefore set the same values on every program.
        if (location >= 0)
            Rlgl.SetUniformMatrix(location, value);
    }

    public void Set(string uniform, Vector4 value) => Set(uniform, value, ShaderUniformDataType.Vec4);

    public void Set(string uniform, Vector3 value) => Set(uniform, value, ShaderUniformDataType.Vec3);

    public void Set(string uniform, float value) => Set(uniform, value, ShaderUniformDataType.Float);

    public void SetTextureSlot(string uniform, int slot) => Set(uniform, slot, ShaderUniformDataType.Int);

    /// <summary>
    /// Takes three rows per bone, as SkinnedMeshRenderer lays them out. The count passed on is in
    /// vectors, not bones: 20 bones are 60 rows.
    /// </summary>
    public unsafe void SetBones(ReadOnlySpan<Vector4> boneMatrixRows)
    {
        fixed (Vector4* firstRow = boneMatrixRows)
            Rlgl.SetUniform(BonesLocation, firstRow, (int)ShaderUniformDataType.Vec4, boneMatrixRows.Length);
    }

    unsafe void Set<T>(string uniform, T value, ShaderUniformDataType type) where T : unmanaged
    {
        if (GetUniformLocation(uniform) is >= 0 and var location)
            Rlgl.SetUniform(location, &value, (int)type, 1);
    }

    /// <summary>
    /// Native code finds the end of a string by its zero byte, which .NET does not add to the
    /// encoded bytes.
    /// </summary>
    static byte[] ToCString(string text) => Encoding.UTF8.GetBytes(text + '\0');
}
