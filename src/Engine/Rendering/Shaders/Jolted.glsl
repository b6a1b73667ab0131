// A finished picture, moved by some pixels. What lies beyond its border is the picture in a mirror.
uniform vec4 _Jolt;

vec4 shade() {
    ivec2 last = textureSize(_MainTexture, 0) - 1;
    ivec2 at = abs(ivec2(gl_FragCoord.xy) - ivec2(_Jolt.xy));
    return texelFetch(_MainTexture, last - abs(last - at), 0);
}
