// Everything that a surface shader can use. All colours have premultiplied alpha, also those of textures and the result of
// shade().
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

// The colour of the surface: its texture, if it has one, multiplied with the tint. Reading a white texture instead would take
// as long as the lighting.
vec4 surface() {
#ifdef HAS_MAIN_TEXTURE
    return texture(_MainTexture, uv) * tint;
#else
    return tint;
#endif
}

// Cartoon lighting: two tones with a soft, warm edge between them, a small highlight, and a thin light rim, except on surfaces
// that receive shadows. Lengths are compared as squares, because square roots are slow on machines without a graphics card.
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

// Multiplies a colour with the shadow on this point.
vec3 shadowed(vec3 color) {
#ifdef RECEIVES_SHADOW
    // Only the middle of the soft edge is used, because it is smooth even in a small shadow map.
    return color * mix(vec3(1.0), _ShadowColor, clamp(texture(_ShadowMap, shadowUv).r * 2.2 - 0.6, 0.0, 1.0));
#else
    return color;
#endif
}

void main() {
    _result = shade() * _OpacityPercent;
}
