// The finished picture, moved by some pixels. The gap at the border is filled with a mirror image.
uniform vec4 _Offset;

vec4 shade() {
    ivec2 last = textureSize(_MainTexture, 0) - 1;
    ivec2 pixel = abs(ivec2(gl_FragCoord.xy) - ivec2(_Offset.xy));
    return texelFetch(_MainTexture, last - abs(last - pixel), 0);
}
