using System.Reflection;

namespace Korvu.Engine.Rendering;

/// <summary>
/// Calculates the colour of a surface. The code is GLSL with a function <c>vec4 shade()</c>. It can declare its own
/// uniforms, which a <see cref="Material"/> sets by name. Surface.glsl declares everything else that the code can use,
/// such as <c>uv</c>, <c>tint</c> and <c>normal</c>. The code can test the material's keywords with <c>#ifdef</c>.
/// </summary>
public sealed class Shader(string name, string code)
{
    readonly Dictionary<string, ShaderProgram> programs = [];

    /// <summary>Cartoon lighting in two tones, with vertex colours and <c>_MainTexture</c>.</summary>
    public static Shader Toon { get; } = new("Toon", ReadShaderFile("Toon"));

    /// <summary>Vertex colours and <c>_MainTexture</c> without lighting.</summary>
    public static Shader Unlit { get; } = new("Unlit", ReadShaderFile("Unlit"));

    /// <summary>For pictures and glyphs on a canvas.</summary>
    internal static Shader Canvas { get; } = new("Canvas", ReadShaderFile("Canvas"));

    /// <summary>A picture with round corners.</summary>
    internal static Shader Rounded { get; } = new("Rounded", ReadShaderFile("Rounded"));

    /// <summary>For the ink outlines of objects.</summary>
    internal static Shader Outline { get; } = new("Outline", "vec4 shade() { return vec4(_OutlineColor.rgb, 1.0); }");

    /// <summary>A slightly blurred texture.</summary>
    internal static Shader Blur { get; } = new("Blur", ReadShaderFile("Blur"));

    /// <summary>The picture that the cameras have drawn, moved by an offset to make it shake.</summary>
    internal static Shader Shaking { get; } = new("Shaking", ReadShaderFile("Shaking"));

    /// <summary>A copy of the screen, seen through the surface as if through a window.</summary>
    internal static Shader ScreenCopy { get; } = new("ScreenCopy", ReadShaderFile("ScreenCopy"));

    /// <summary>Only the shadows on a surface, multiplied with the existing picture.</summary>
    internal static Shader ShadowOnly { get; } = new("ShadowOnly",
        "vec4 shade() { return vec4(shadowed(vec3(1.0)), 1.0); }");

    /// <summary>Plain white, for the objects in a <see cref="ShadowMap"/>.</summary>
    internal static Shader Silhouette { get; } = new("Silhouette", "vec4 shade() { return vec4(1.0); }");

    public string Name { get; } = name;

    internal ShaderProgram GetProgram(string keywords)
    {
        if (programs.TryGetValue(keywords, out var program) && program.GpuSession == Gpu.SessionNumber)
            return program;
        var defines = string.Concat(keywords.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(keyword => $"#define {keyword}\n"));
        return programs[keywords] = new ShaderProgram(
            Name, ReadWithKeywords("Vertex"), ReadWithKeywords("Surface") + "#line 1\n" + code);

        string ReadWithKeywords(string file) => $"#version 330 core\n{defines}#line 1\n{ReadShaderFile(file)}\n";
    }

    static string ReadShaderFile(string file)
    {
        using var stream = Assembly.GetExecutingAssembly().GetManifestResourceStream($"Shaders/{file}.glsl")!;
        return new StreamReader(stream).ReadToEnd();
    }
}
