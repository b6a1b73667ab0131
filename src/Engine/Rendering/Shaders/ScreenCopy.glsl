// Draws a copy of the whole screen. Each pixel keeps its own position on the screen.
uniform vec4 _Screen;

vec4 shade() { return vec4(texture(_MainTexture, gl_FragCoord.xy / _Screen.xy).rgb, 1.0) * tint.a; }
