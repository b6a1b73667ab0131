vec4 shade() {
    vec4 color = surface();
    return vec4(shadowed(color.rgb), color.a);
}
