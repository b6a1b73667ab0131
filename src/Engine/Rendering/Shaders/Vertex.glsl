// Calculates the position of a vertex. The matrices are transposed, so vectors are multiplied from the left.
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

// Surfaces that are drawn twice must have exactly the same depths each time.
invariant gl_Position;

out vec3 position;
out vec3 normal;
out vec3 towardsEye;
out vec2 uv;
// The colour of the vertex multiplied with that of the material.
out vec4 tint;
out vec2 shadowUv;

#ifdef SKINNED
// The first three rows of each bone's matrix.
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

vec3 rotate(vec3 direction) { return skin(vec4(direction, 0.0)); }
#else
vec3 skin(vec4 v) { return (v * _World).xyz; }

// Rotates a normal. Where the surface is stretched, the normal has to shrink.
vec3 rotate(vec3 direction) {
    mat3 axes = transpose(mat3(_World));
    return axes * (direction / vec3(dot(axes[0], axes[0]), dot(axes[1], axes[1]), dot(axes[2], axes[2])));
}
#endif

#ifdef OUTLINE
uniform float _OutlineWidth;
uniform float _PixelSize;
#endif

void main() {
    position = skin(vec4(_position, 1.0));
#ifdef OUTLINE
    // The outline is at least one pixel wide, so that it stays visible at a distance.
    float depth = (vec4(position, 1.0) * _ViewProjection).w;
    vec3 outwards = normalize(rotate(_outlineNormal.xyz));
    position += outwards * max(_OutlineWidth, _PixelSize * depth);
#else
#ifdef PLAIN_NORMAL
    normal = _normal;
#else
    normal = normalize(rotate(_normal));
#endif
    towardsEye = normalize(_Eye - position);
    uv = _uv;
    tint = _color * _ColorTint;
    tint.rgb *= tint.a;
    shadowUv = (vec4(position, 1.0) * _ShadowProjection).xy * 0.5 + 0.5;
#endif
    gl_Position = vec4(position, 1.0) * _ViewProjection;
#ifdef OUTLINE
    // Moves the outline a little towards the camera, so that it also covers surfaces that touch this one. If _outlineNormal.w is 0,
    // it moves far away from the camera instead, so that those surfaces hide it.
    vec3 towards = normalize(_Eye - position);
#ifdef GLOW
    // A glow stays behind the whole object.
    float backwards = 7.0;
#else
    float backwards = mix(10.0, -2.0, _outlineNormal.w);
#endif
    vec4 behind = vec4(position - towards * _OutlineWidth * backwards, 1.0) * _ViewProjection;
    gl_Position.z = behind.z / behind.w * gl_Position.w;
#endif
}
