#version 330
in vec2 uv;
in vec2 arm;
flat in vec4 tint;
flat in float part;
uniform sampler2D texture0;
out vec4 color;

void main() {
    // Clockwise from the top.
    float turn = fract(atan(arm.x, -arm.y)/6.2831853);
    color = texture(texture0, uv)*tint*vec4(1.0, 1.0, 1.0, step(turn, part));
}
