/*
 * Provides four materials that recolour a card face by its brightness, one for each combination of
 * affordable or not and foil or not. They share one shader and differ in the five colours and the
 * foil strength that Create sets.
 */
namespace Korvu.Game.Screens.Armoury;

/// <summary>Cards that the player does not own look like metal. Gold cards also have a foil.</summary>
static class UnownedCardMaterials
{
    /// <summary>
    /// Must stay above the properties: static initializers run in textual order, and Create needs
    /// the shader. For example, a grey of 0.625 gives a brightness of 2.5, which is halfway between
    /// _Middle and _Light. The division by alpha undoes premultiplication, and the last line
    /// applies it again.
    /// </summary>
    static readonly Shader MetalShader = new("Metal", """
        uniform sampler2D _MainTex;
        uniform vec4 _Deep;
        uniform vec4 _Dark;
        uniform vec4 _Middle;
        uniform vec4 _Light;
        uniform vec4 _Bright;
        uniform float _Foil;

        vec4 shade() {
            vec4 face = texture(_MainTex, uv);
            // From 0 to 4, because four steps lead from _Deep to _Bright.
            float brightness = dot(face.rgb, vec3(0.3, 0.59, 0.11)) / max(face.a, 0.001) * 4.0;
            // 0 on dark lines and 1 elsewhere. Dark lines stay dark, so that names and numbers remain readable.
            float metal = smoothstep(0.55, 1.1, brightness);
            vec3 color = mix(_Deep.rgb, _Dark.rgb, metal);
            color = mix(color, _Middle.rgb, clamp(brightness - 1.0, 0.0, 1.0));
            color = mix(color, _Light.rgb, clamp(brightness - 2.0, 0.0, 1.0));
            color = mix(color, _Bright.rgb, clamp(brightness - 3.0, 0.0, 1.0));
            color += pow(0.5 + 0.5 * cos((uv.x * 0.7 + uv.y * 0.5 - _Time * 0.2) * 6.2832), 24.0) * 0.3 * _Foil * metal;
            return vec4(min(color, vec3(1.0)) * face.a, face.a) * tint;
        }
        """);

    public static Material Affordable { get; } =
        Create(foil: 0, "#4A0A1C", "#D8381E", "#FF8A1E", "#FFD04A", "#FFF6C0");

    public static Material Unaffordable { get; } =
        Create(foil: 0, "#1C1B38", "#414A74", "#6672A4", "#96A4CC", "#C4D0F0");

    public static Material AffordableFoil { get; } =
        Create(foil: 1, "#5A2408", "#D8781E", "#FFB42A", "#FFE27A", "#FFFBE0");

    /// <summary>
    /// Has the same _Deep as Unaffordable, but its two brightest colours are golden instead of
    /// blue.
    /// </summary>
    public static Material UnaffordableFoil { get; } =
        Create(foil: 1, "#1C1B38", "#4E4668", "#857890", "#D2B684", "#FFECB4");

    /// <summary>
    /// The colours go from dark to bright and are matched to the uniforms by position. A sixth
    /// colour would run past the end of colorNames.
    /// </summary>
    static Material Create(float foil, params ReadOnlySpan<string> colors)
    {
        var material = new Material("Metal", MetalShader) { Blend = SurfaceBlend.Transparent, IsTwoSided = true };
        ReadOnlySpan<string> colorNames = ["_Deep", "_Dark", "_Middle", "_Light", "_Bright"];
        for (var i = 0; i < colors.Length; i++)
            material.Set(colorNames[i], Color.Parse(colors[i]));
        material.Set("_Foil", foil);
        return material;
    }
}
