// Pictures and glyphs from the same atlas. For a glyph, the alpha value is the distance to its edge, normal.x is the value
// at the edge, and normal.y is the change of the value from one texel to the next. For a picture, normal.x is 0. If normal.z
// is 1, the colours are added to the background instead of covering it.
vec4 shade() {
    vec4 texel = texture(_MainTexture, uv);
    vec2 across = dFdx(uv) * vec2(textureSize(_MainTexture, 0));
    if (normal.x <= 0.0)
        return texel * tint * vec4(vec3(1.0), 1.0 - normal.z);
    float softness = length(across) * normal.y;
    return tint * clamp((texel.a - normal.x) / softness + 0.5, 0.0, 1.0);
}
