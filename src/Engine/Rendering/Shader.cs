using System.Reflection;

namespace Korvu.Engine.Rendering;

/// <summary>
/// How a surface gets its colour: GLSL with a function <c>vec4 shade()</c>, and perhaps uniforms of its own, which a
/// <see cref="Material"/> sets by name. What it may use is declared in Surface.glsl: <c>uv</c>, <c>tint</c>,
/// <c>normal</c>, <c>toon(color)</c> and more.
/// Keywords are names that the code asks for with <c>#ifdef</c>.
/// </summary>
public sealed class Shader(string name, string code)
{
    readonly Dictionary<string, ShaderProgram> programs = [];

    /// <summary>Toon light in two tones on vertex colours and <c>_MainTexture</c>.</summary>
    public static Shader Toon { get; } = new("Toon", Embedded("Toon"));

    /// <summary>The plain colour of vertices and <c>_MainTexture</c>.</summary>
    public static Shader Unlit { get; } = new("Unlit", Embedded("Unlit"));

    /// <summary>The pictures and glyphs of a canvas.</summary>
    internal static Shader Canvas { get; } = new("Canvas", Embedded("Canvas"));

    /// <summary>A picture with round corners.</summary>
    internal static Shader Rounded { get; } = new("Rounded", Embedded("Rounded"));

    /// <summary>The ink around the things that have an outline.</summary>
    internal static Shader Outline { get; } = new("Outline", "vec4 shade() { return vec4(_OutlineColor.rgb, 1.0); }");

    /// <summary>A picture with soft edges.</summary>
    internal static Shader Soft { get; } = new("Soft", Embedded("Soft"));

    /// <summary>A finished picture that a blow has moved.</summary>
    internal static Shader Jolted { get; } = new("Jolted", Embedded("Jolted"));

    /// <summary>A picture of the screen, in its place.</summary>
    internal static Shader Blurred { get; } = new("Blurred", Embedded("Blurred"));

    /// <summary>Nothing but the shadows on a surface, to multiply what has been drawn of it.</summary>
    internal static Shader ShadowOnly { get; } = new("ShadowOnly",
        "vec4 shade() { return vec4(shadowed(vec3(1.0)), 1.0); }");

    /// <summary>What stands in the light, as seen from the light.</summary>
    internal static Shader Silhouette { get; } = new("Silhouette", "vec4 shade() { return vec4(1.0); }");

    public string Name { get; } = name;

    internal ShaderProgram Program(string keywords)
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
