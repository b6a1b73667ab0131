// Softens the edges of a finished picture, in two rounds. The first shows every pixel whose neighbours are about as bright, and hides it
// from the second, which looks along the edges and mixes what lies there. In one round, a processor without a graphics card would do the
// costly half for every pixel.
#ifdef JOLTED
uniform vec4 _Jolt;
#endif

// Green stands for all colours. Opacity tells what was drawn in this frame: the rest has smooth edges already.
vec2 look(ivec2 at) { return texelFetch(_MainTexture, at, 0).ga; }

vec4 shade() {
    ivec2 size = textureSize(_MainTexture, 0);
    ivec2 at = ivec2(gl_FragCoord.xy);
#ifdef JOLTED
    // What lies beyond the border is the picture in a mirror.
    at = abs(at - ivec2(_Jolt.xy));
    at = size - 1 - abs(size - 1 - at);
#endif
    ivec2 low = max(at - 1, 0), high = min(at + 1, size - 1);
    vec4 middle = texelFetch(_MainTexture, at, 0);
    vec2 a = look(low), b = look(ivec2(high.x, low.y)), c = look(ivec2(low.x, high.y)), d = look(high);
    vec2 darkest = min(middle.ga, min(min(a, b), min(c, d))), brightest = max(middle.ga, max(max(a, b), max(c, d)));
#ifdef EDGES
    vec2 along = vec2(c.x + d.x - a.x - b.x, a.x + c.x - b.x - d.x);
    float flatness = max((a.x + b.x + c.x + d.x) * 0.03125, 0.0078125);
    along = clamp(along / (min(abs(along.x), abs(along.y)) + flatness), -8.0, 8.0) / vec2(size);
    vec2 place = (vec2(at) + 0.5) / vec2(size);
    vec4 near = (texture(_MainTexture, place - along / 6.0) + texture(_MainTexture, place + along / 6.0)) * 0.5;
    vec4 far = near * 0.5 + (texture(_MainTexture, place - along * 0.5) + texture(_MainTexture, place + along * 0.5)) * 0.25;
    return far.g < darkest.x || far.g > brightest.x ? near : far;
#else
    if (brightest.y > 0.0 && brightest.x - darkest.x > max(0.0625, brightest.x * 0.166))
        discard;
    return middle;
#endif
}
