using System.Reflection;

namespace Korvu.Engine.Rendering;

/// <summary>
/// Calculates the colour of a surface. The code is GLSL with a function <c>vec4 shade()</c>. It can declare its own
/// uniforms, which a <see cref="Material"/> sets by name. Surface.glsl declares everything else that the code can use,
/// such as <c>uv</c>, <c>tint</c>, <c>normal</c> and <c>toon(color)</c>. Keywords can be tested with <c>#ifdef</c>.
/// </summary>
public sealed class Shader(string name, string code)
{
    readonly Dictionary<string, ShaderProgram> programs = [];

    /// <summary>Cartoon lighting in two tones, with vertex colours and <c>_MainTexture</c>.</summary>
    public static Shader Toon { get; } = new("Toon", Embedded("Toon"));

    /// <summary>Vertex colours and <c>_MainTexture</c> without lighting.</summary>
    public static Shader Unlit { get; } = new("Unlit", Embedded("Unlit"));

    /// <summary>For pictures and glyphs on a canvas.</summary>
    internal static Shader Canvas { get; } = new("Canvas", Embedded("Canvas"));

    /// <summary>A picture with round corners.</summary>
    internal static Shader Rounded { get; } = new("Rounded", Embedded("Rounded"));

    /// <summary>For the ink outlines of objects.</summary>
    internal static Shader Outline { get; } = new("Outline", "vec4 shade() { return vec4(_OutlineColor.rgb, 1.0); }");

    /// <summary>A slightly blurred texture.</summary>
    internal static Shader Blur { get; } = new("Blur", Embedded("Blur"));

    /// <summary>The finished picture, moved by an offset to make it shake.</summary>
    internal static Shader Shaking { get; } = new("Shaking", Embedded("Shaking"));

    /// <summary>A copy of the screen, where each pixel keeps its position.</summary>
    internal static Shader ScreenCopy { get; } = new("ScreenCopy", Embedded("ScreenCopy"));

    /// <summary>Only the shadows on a surface, multiplied with the existing picture.</summary>
    internal static Shader ShadowOnly { get; } = new("ShadowOnly",
        "vec4 shade() { return vec4(shadowed(vec3(1.0)), 1.0); }");

    /// <summary>For objects that cast shadows, seen from the light.</summary>
    internal static Shader Silhouette { get; } = new("Silhouette", "vec4 shade() { return vec4(1.0); }");

    public string Name { get; } = name;

    internal ShaderProgram GetProgram(string keywords)
    {
        if (programs.TryGetValue(keywords, out var program) && program.Session == Gpu.Session)
            return program;
        var defines = string.Concat(keywords.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(word => $"#define {word}\n"));
        return programs[keywords] = new ShaderProgram(Name, Source("Vertex"), Source("Surface") + "#line 1\n" + code);

        string Source(string file) => $"#version 330 core\n{defines}#line 1\n{Embedded(file)}\n";
    }

    static string Embedded(string file)
    {
        using var stream = Assembly.GetExecutingAssembly().GetManifestResourceStream($"Shaders/{file}.glsl")!;
        return new StreamReader(stream).ReadToEnd();
    }
}
