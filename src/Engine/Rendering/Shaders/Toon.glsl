uniform float _Gloss;

vec4 shade() {
    vec4 color = texture(_MainTexture, uv) * tint();
    return vec4(shadowed(toon(color.rgb, _Gloss)), color.a);
}
