vec4 shade() {
    vec4 color = texture(_MainTexture, uv) * tint();
    return vec4(shadowed(color.rgb), color.a);
}
