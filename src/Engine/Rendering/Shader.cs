/*
 * Holds the source code of a surface shader and compiles it on demand, once per set of keywords.
 * Creating a shader only stores text, so the static shaders need no open window; GetProgram does
 * the compiling. It joins the shared Vertex and Surface sources with this shader's code and keeps
 * the program until the window number changes.
 */
using System.Reflection;

namespace Korvu.Engine.Rendering;

/// <summary>
/// GLSL code with a function <c>vec4 shade()</c>, which returns the colour of a surface. The code can use everything
/// that Surface.glsl declares.
/// </summary>
public sealed class Shader(string name, string code)
{
    /// <summary>
    /// The key is the keyword string as given, so the same keywords in another order compile a
    /// second program.
    /// </summary>
    readonly Dictionary<string, ShaderProgram> programsByKeywords = [];

    public static Shader Toon { get; } = new("Toon", ReadShaderFile("Toon"));

    public static Shader Unlit { get; } = new("Unlit", ReadShaderFile("Unlit"));

    internal static Shader Canvas { get; } = new("Canvas", ReadShaderFile("Canvas"));

    internal static Shader RoundedPicture { get; } = new("Rounded", ReadShaderFile("Rounded"));

    internal static Shader Outline { get; } = new("Outline", "vec4 shade() { return vec4(_OutlineColor.rgb, 1.0); }");

    internal static Shader Blur { get; } = new("Blur", ReadShaderFile("Blur"));

    internal static Shader ScreenShake { get; } = new("Shaking", ReadShaderFile("Shaking"));

    internal static Shader ScreenCopy { get; } = new("ScreenCopy", ReadShaderFile("ScreenCopy"));

    internal static Shader ShadowOnly { get; } = new("ShadowOnly",
        "vec4 shade() { return vec4(shadowed(vec3(1.0)), 1.0); }");

    internal static Shader Silhouette { get; } = new("Silhouette", "vec4 shade() { return vec4(1.0); }");

    public string Name { get; } = name;

    internal ShaderProgram GetProgram(string keywords)
    {
        // The programs of an earlier window are lost.
        if (programsByKeywords.TryGetValue(keywords, out var program) && program.WindowNumber == Gpu.WindowNumber)
            return program;
        // Each keyword becomes its own line: "SKINNED" turns into "#define SKINNED". An empty
        // string gives no defines.
        var defines = string.Concat(keywords.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(keyword => $"#define {keyword}\n"));
        return programsByKeywords[keywords] = new ShaderProgram(
            Name, ReadWithDefines("Vertex"), ReadWithDefines("Surface") + "#line 1\n" + code);

        // GLSL requires #version before everything else, so the defines follow it. The #line
        // directive restarts the count, so compiler messages match the lines of the file and not
        // of the joined text.
        string ReadWithDefines(string file) => $"#version 330 core\n{defines}#line 1\n{ReadShaderFile(file)}\n";
    }

    static string ReadShaderFile(string file)
    {
        // The name must match an embedded resource exactly; otherwise the stream is null and the
        // reader throws.
        using var stream = Assembly.GetExecutingAssembly().GetManifestResourceStream($"Shaders/{file}.glsl")!;
        return new StreamReader(stream).ReadToEnd();
    }
}
