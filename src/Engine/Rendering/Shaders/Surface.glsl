// What every surface may use. Colours are multiplied by their opacity, those of textures too, and so is the result of shade().
in vec3 position;
in vec3 normal;
in vec3 towardsEye;
in vec2 uv;
in vec4 tint;
in vec2 shadowUv;

uniform float _OpacityPercent;
uniform sampler2D _MainTexture;
uniform vec4 _OutlineColor;
uniform float _Time;

uniform vec3 _TowardsLight;
uniform vec3 _ShadeColor;
uniform vec3 _RimColor;
uniform vec3 _ShadowColor;
uniform sampler2D _ShadowMap;

out vec4 _result;

vec4 shade();

// The colour of the surface: its picture, where it has one, tinted. Looking up a white one would cost as much as all the light.
vec4 surface() {
#ifdef HAS_PICTURE
    return texture(_MainTexture, uv) * tint;
#else
    return tint;
#endif
}

// Two tones of light with a soft, warm edge between them, a small highlight and a thin rim, which grounds do without. Lengths are compared squared: a root for each pixel costs a processor that
// does without a graphics card more than all the rest.
vec3 toon(vec3 color, float gloss) {
    float light = dot(normal, _TowardsLight);
    float lit = clamp(light * 5.0 + 0.3, 0.0, 1.0);
    lit *= lit * (3.0 - 2.0 * lit);
    vec3 between = towardsEye + _TowardsLight;
    float bright = dot(normal, between);
    float highlight = clamp((bright * bright - 0.957 * dot(normal, normal) * dot(between, between)) * 20.0, 0.0, 1.0) * gloss;
    vec3 tones = mix(_ShadeColor * (1.0 + 0.18 * normal.y), vec3(1.0 + 0.06 * normal.y), lit);
    tones += lit * (1.0 - lit) * vec3(0.5, 0.06, -0.16);
    vec3 shaded = color * tones + highlight * 0.35;
#ifndef RECEIVES_SHADOW
    float rim = clamp(4.0 - dot(normal, towardsEye) * 12.0, 0.0, 1.0) * clamp(light * 1.6 + 0.6, 0.0, 1.0);
    shaded += rim * _RimColor;
#endif
    return shaded;
}

// The colour of the ground under the shadows of what stands on it.
vec3 shadowed(vec3 color) {
#ifdef RECEIVES_SHADOW
    // The middle of the soft edge is smooth, however coarse the map is.
    return color * mix(vec3(1.0), _ShadowColor, clamp(texture(_ShadowMap, shadowUv).r * 2.2 - 0.6, 0.0, 1.0));
#else
    return color;
#endif
}

void main() {
    _result = shade() * _OpacityPercent;
}
