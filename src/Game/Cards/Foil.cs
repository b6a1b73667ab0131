/*
 * Creates the shining material of gold cards. The shader adds a moving band of light, a faint
 * rainbow and twinkling sparks to the card's texture, and CreateMaterial sets the band's
 * direction, speed and rainbow strength by the type of card. The materials share one shader and
 * differ in _Light.
 */
namespace Korvu.Cards;

/// <summary>The material of gold cards.</summary>
static class Foil
{
    /// <summary>
    /// The added light is weighted by shininess and alpha. White has brightness 1 and equal red and
    /// blue, so paper is 1 and the shininess only 1 - 0.9 = 0.1. The final min keeps the colour at
    /// or below alpha, as a premultiplied colour requires.
    /// </summary>
    static readonly Shader Shader = new("Foil", """
        uniform sampler2D _MainTex;
        // A band of light moves over the card. x, y: its direction. z: its speed. w: strength of its rainbow colours.
        uniform vec4 _Light;

        float sparkle(vec2 position) {
            vec2 cell = floor(position);
            vec2 noise = fract(sin(vec2(dot(cell, vec2(127.1, 311.7)), dot(cell, vec2(269.5, 183.3)))) * 43758.5453);
            float twinkle = pow(0.5 + 0.5 * sin(_Time * (1.5 + noise.x * 2.0) + noise.y * 6.2832), 12.0);
            vec2 offset = abs(fract(position) - 0.25 - noise * 0.5);
            float rays = clamp(0.012 / (offset.x * offset.y + 0.01) - 0.18, 0.0, 1.0);
            return twinkle * step(0.72, noise.x) * rays * (1.0 - smoothstep(0.1, 0.34, length(offset)));
        }

        vec4 shade() {
            vec4 face = texture(_MainTex, uv) * tint;
            float brightness = dot(face.rgb, vec3(0.3, 0.59, 0.11));
            // Ink and paper do not shine, so that texts stay readable. Gold is as bright as paper, so only the
            // stronger colour of gold tells them apart.
            float paper = smoothstep(0.74, 0.84, brightness) * (1.0 - smoothstep(0.4, 0.52, face.r - face.b));
            float shininess = smoothstep(0.12, 0.45, brightness) * (1.0 - 0.9 * paper);
            float phase = dot(uv, _Light.xy) + towardsEye.x * 0.05 - _Time * _Light.z;
            float band = pow(0.5 + 0.5 * cos(phase * 6.2832), 24.0)
                + 0.5 * pow(0.5 + 0.5 * cos(phase * 6.2832 + 0.9), 60.0);
            vec3 rainbow = 0.5 + 0.5 * cos(6.2832 * (phase * 1.5 + vec3(0.0, 0.33, 0.67)));
            vec3 light = mix(vec3(1.0, 0.86, 0.45), rainbow, _Light.w);
            // The light takes on the card's colour. Otherwise, a blue gem would look white.
            vec3 color = face.rgb
                + shininess * face.a * (light * (face.rgb + 0.15) * band * 0.6 + (rainbow - 0.5) * 0.1);
            color += face.a * shininess * sparkle(uv * vec2(9.0, 12.0)) * vec3(1.0, 0.96, 0.8);
            return vec4(min(color, vec3(face.a)), face.a);
        }
        """);

    public static Material CreateMaterial(CardTypesEnum type)
    {
        var material = new Material("Foil", Shader) { Blend = SurfaceBlend.Transparent, IsTwoSided = true };
        // A band returns to the same place when the phase has moved by 1. That takes 1 / 0.16 =
        // 6.25 units of _Time for spells, about 3.6 for weapons and 5 for the others. The band of
        // spells moves mainly along the second texture coordinate, and that of weapons along the
        // first.
        material.Set("_Light", type switch
        {
            CardTypesEnum.Spell => new Vector4(0.2f, 0.9f, 0.16f, 0.7f),
            CardTypesEnum.Weapon => new Vector4(1.1f, -0.3f, 0.28f, 0.1f),
            _ => new Vector4(0.7f, 0.5f, 0.2f, 0.35f),
        });
        return material;
    }
}
