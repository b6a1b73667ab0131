// Pictures and glyphs from one atlas. A glyph's opacity is the distance to its edge; normal.x tells where the edge is, 0 for a picture,
// and normal.y how much the distance changes from texel to texel. normal.z lets a picture add its light instead of covering.
vec4 shade() {
    vec4 texel = texture(_MainTexture, uv);
    vec2 across = dFdx(uv) * vec2(textureSize(_MainTexture, 0));
    if (normal.x <= 0.0)
        return texel * tint * vec4(vec3(1.0), 1.0 - normal.z);
    float softness = length(across) * normal.y;
    return tint * clamp((texel.a - normal.x) / softness + 0.5, 0.0, 1.0);
}
