uniform float _Gloss;

vec4 shade() {
    vec4 color = surface();
    return vec4(shadowed(toon(color.rgb, _Gloss)), color.a);
}
