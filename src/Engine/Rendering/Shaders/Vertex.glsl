// Places a vertex. Matrices come with their rows as columns, so vectors stand on the left.
layout(location = 0) in vec3 _position;
layout(location = 1) in vec3 _normal;
layout(location = 2) in vec2 _uv;
layout(location = 3) in vec4 _color;
layout(location = 4) in vec4 _bones;
layout(location = 5) in vec4 _weights;
layout(location = 6) in vec4 _outlineNormal;

uniform mat4 _World;
uniform mat4 _ViewProjection;
uniform mat4 _ShadowProjection;
uniform vec3 _Eye;
uniform vec4 _ColorTint;

// What is drawn twice must come out at the same depths.
invariant gl_Position;

out vec3 position;
out vec3 normal;
out vec3 towardsEye;
out vec2 uv;
// The colour of vertex and material.
out vec4 tint;
out vec2 shadowUv;

#ifdef SKINNED
// Three rows a bone.
uniform vec4 _Bones[192];

vec3 skin(vec4 v) {
    ivec4 bone = ivec4(_bones) * 3;
    vec4 x = _Bones[bone.x] * _weights.x + _Bones[bone.y] * _weights.y;
    vec4 y = _Bones[bone.x + 1] * _weights.x + _Bones[bone.y + 1] * _weights.y;
    vec4 z = _Bones[bone.x + 2] * _weights.x + _Bones[bone.y + 2] * _weights.y;
    if (_weights.z > 0.0) {
        x += _Bones[bone.z] * _weights.z + _Bones[bone.w] * _weights.w;
        y += _Bones[bone.z + 1] * _weights.z + _Bones[bone.w + 1] * _weights.w;
        z += _Bones[bone.z + 2] * _weights.z + _Bones[bone.w + 2] * _weights.w;
    }
    return vec3(dot(x, v), dot(y, v), dot(z, v));
}

vec3 turn(vec3 direction) { return skin(vec4(direction, 0.0)); }
#else
vec3 skin(vec4 v) { return (v * _World).xyz; }

// A direction across a surface shrinks where the surface grows.
vec3 turn(vec3 direction) {
    mat3 axes = transpose(mat3(_World));
    return axes * (direction / vec3(dot(axes[0], axes[0]), dot(axes[1], axes[1]), dot(axes[2], axes[2])));
}
#endif

#ifdef OUTLINE
uniform float _OutlineWidth;
uniform float _OutlinePixel;
#endif

void main() {
    position = skin(vec4(_position, 1.0));
#ifdef OUTLINE
    // Far away the ink keeps a width that can still be seen.
    float depth = (vec4(position, 1.0) * _ViewProjection).w;
    vec3 outwards = normalize(turn(_outlineNormal.xyz));
    position += outwards * max(_OutlineWidth, _OutlinePixel * depth);
#else
#ifdef PLAIN_NORMAL
    normal = _normal;
#else
    normal = normalize(turn(_normal));
#endif
    towardsEye = normalize(_Eye - position);
    uv = _uv;
    tint = _color * _ColorTint;
    tint.rgb *= tint.a;
    shadowUv = (vec4(position, 1.0) * _ShadowProjection).xy * 0.5 + 0.5;
#endif
    gl_Position = vec4(position, 1.0) * _ViewProjection;
#ifdef OUTLINE
    // What lies upon another thing has a line all around: its ink comes a little nearer, or it would break up where the two touch. Where no
    // line is wanted ink gives way, by many times its width, or crumbs of it would come through.
    vec3 towards = normalize(_Eye - position);
#ifdef GLOW
    // A light stays behind all of the thing.
    float widths = 7.0;
#else
    float widths = mix(10.0, -2.0, _outlineNormal.w);
#endif
    vec4 behind = vec4(position - towards * _OutlineWidth * widths, 1.0) * _ViewProjection;
    gl_Position.z = behind.z / behind.w * gl_Position.w;
#endif
}
