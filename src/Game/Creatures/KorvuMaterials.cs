/*
 * Holds the materials that Korvu models share, so a change to one shows on every model that uses
 * it. Create sets up the solid ones with a common shader, while the ground shadow is a painted,
 * transparent texture.
 */
namespace Korvu.Game.Creatures;

static class KorvuMaterials
{
    /// <summary>
    /// Must stay above the properties that use it, because static initializers run from top to
    /// bottom and they would otherwise get null. The #ifdef parts run only where their symbol is
    /// defined. EMBERS picks its spots by colour: (1, 0.5, 0.1) gets heat 1 and glows without toon
    /// shading, while grey gets 0 because red equals blue.
    /// </summary>
    static readonly Shader KorvuShader = new("Fur", """
        uniform float _Gloss;

        vec4 shade() {
            vec4 color = tint;
            vec3 lit = toon(color.rgb, _Gloss);
        #ifdef SHIMMER
            float band = fract((position.x + position.y * 0.6) * 0.35 - _Time * 0.3);
            lit += vec3(1.0, 0.9, 0.55) * smoothstep(0.06, 0.0, abs(band - 0.5)) * 0.45;
        #endif
        #ifdef EMBERS
            float heat = smoothstep(0.55, 0.95, color.r) * smoothstep(0.2, 0.5, color.r - color.b);
            lit = mix(lit, color.rgb * (1.05 + 0.2 * sin(_Time * 2.4 + position.y * 5.0)), heat);
        #endif
        #ifdef TWINKLE
            float star = smoothstep(0.75, 0.95, color.g);
            float twinkle = 0.85 + 0.35 * sin(_Time * 3.0 + position.x * 19.0 + position.y * 23.0);
            lit = mix(lit, vec3(1.0, 0.97, 0.8) * twinkle, star);
        #endif
            return vec4(lit, color.a);
        }
        """);

    public static Material Body { get; } = Create("Fur", KorvuShader, gloss: 0.45f, outlineWidth: 0.016f);

    public static Material Gold { get; } = Create("Gold", KorvuShader, gloss: 1.2f, outlineWidth: 0.016f);

    // The drawings of the eyes already contain outlines.
    public static Material Eyes { get; } = Create("Eyes", KorvuShader, gloss: 0, outlineWidth: 0);

    public static Material Wearables { get; } = Create("Worn", KorvuShader, gloss: 0.15f, outlineWidth: 0.015f);

    /// <summary>
    /// The glow reaches 64 + 63 = 127, so it ends just inside the 128 pixel texture.
    /// </summary>
    public static Material GroundShadow { get; } = new("Shadow", Shader.Unlit)
    {
        Blend = SurfaceBlend.Transparent,
        MainTexture =
            Texture.Paint("Shadow", width: 128, height: 128, static canvas =>
                canvas.DrawGlow(x: 64, y: 64, radius: 63, Skia.Hex("#5A2440"), strength: 0.62f)),
    };

    static Material Create(string name, Shader shader, float gloss, float outlineWidth)
    {
        var material = new Material(name, shader) { OutlineWidth = outlineWidth, Shadow = ShadowMode.Cast };
        // The name must match the uniform in the shader.
        material.Set("_Gloss", gloss);
        return material;
    }
}
