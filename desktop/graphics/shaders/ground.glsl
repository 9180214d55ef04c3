in vec2 uv;
uniform sampler2D texture0;   // paint
uniform vec3 hue;             // how much of each colour stays, and how much the two others bring: turns them round the axis of greys
out vec4 color;

// How much of the light of each floodlight gets there.
void shine(vec2 light) {
    vec3 paint = texture(texture0, uv).rgb;
    paint = paint*hue.x + paint.gbr*hue.y + paint.brg*hue.z;
    color = vec4(paint*(vec3(0.30, 0.27, 0.46) + vec3(0.40, 0.40, 0.33)*light.r + vec3(0.22, 0.24, 0.15)*light.g), 1.0);
}
