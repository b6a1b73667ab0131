// What every surface may use. Colours are multiplied by their opacity, those of textures too, and so is the result of shade().
in vec3 position;
in vec3 normal;
in vec2 uv;
in vec4 vertexColor;
in vec2 shadowUv;

uniform vec4 _ColorTint;
uniform float _OpacityPercent;
uniform sampler2D _MainTexture;
uniform vec4 _OutlineColor;
uniform float _Time;

uniform vec3 _Eye;
uniform vec3 _TowardsLight;
uniform vec3 _ShadeColor;
uniform vec3 _RimColor;
uniform vec3 _ShadowColor;
uniform sampler2D _ShadowMap;

out vec4 _result;

vec4 shade();

// The colour of vertices and material.
vec4 tint() {
    vec4 color = vertexColor * _ColorTint;
    return vec4(color.rgb * color.a, color.a);
}

// Two tones of light, a small highlight and a thin rim.
vec3 toon(vec3 color, float gloss) {
    vec3 n = normalize(normal);
    vec3 eye = normalize(_Eye - position);
    float light = dot(n, _TowardsLight);
    float lit = smoothstep(-0.02, 0.06, light - 0.04);
    vec3 shaded = color * _ShadeColor * (1.0 + 0.18 * n.y);
    float highlight = smoothstep(0.978, 0.986, dot(n, normalize(eye + _TowardsLight))) * gloss;
    float rim = smoothstep(0.66, 0.74, 1.0 - max(dot(n, eye), 0.0)) * smoothstep(-0.35, 0.25, light);
    return mix(shaded, color * (1.0 + 0.06 * n.y), lit) + highlight * 0.35 + rim * _RimColor;
}

// The colour of the ground under the shadows of what stands on it.
vec3 shadowed(vec3 color) {
#ifdef RECEIVES_SHADOW
    return color * mix(vec3(1.0), _ShadowColor, texture(_ShadowMap, shadowUv).r);
#else
    return color;
#endif
}

void main() {
    _result = shade() * _OpacityPercent;
}
