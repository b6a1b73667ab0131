// A picture with round corners. _Area is the visible part of the texture. _Shape contains the size on the canvas and the
// radius of the corners.
uniform vec4 _Area;
uniform vec4 _Shape;

vec4 shade() {
    vec2 fromCenter = abs((uv - _Area.xy) / (_Area.zw - _Area.xy) - 0.5) * _Shape.xy;
    vec2 fromCorner = fromCenter - _Shape.xy * 0.5 + _Shape.z;
    float beyond = length(max(fromCorner, 0.0)) + min(max(fromCorner.x, fromCorner.y), 0.0) - _Shape.z;
    return texture(_MainTexture, uv) * tint * clamp(0.5 - beyond / fwidth(beyond), 0.0, 1.0);
}
