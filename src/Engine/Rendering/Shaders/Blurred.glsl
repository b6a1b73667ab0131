// The part of a picture of the whole screen that belongs here.
uniform vec4 _Screen;

vec4 shade() { return vec4(texture(_MainTexture, gl_FragCoord.xy / _Screen.xy).rgb, 1.0) * tint.a; }
