// Blurs the texture. Each lookup between texels is already an average of four, so four lookups combine sixteen texels.
vec4 shade() {
    vec2 step = 1.2 / vec2(textureSize(_MainTexture, 0));
    return (texture(_MainTexture, uv + step) + texture(_MainTexture, uv - step)
        + texture(_MainTexture, uv + vec2(step.x, -step.y)) + texture(_MainTexture, uv + vec2(-step.x, step.y))) * 0.25;
}
