#version 330
in vec2 uv;
in vec2 arm;
in vec4 inwards;    // the way from where it has faded away, 1 where it has come back
flat in vec4 tint;
flat in float part;
uniform sampler2D texture0;
out vec4 color;

void main() {
    // Clockwise from the top.
    float turn = fract(atan(arm.x, -arm.y)/6.2831853);
    color = texture(texture0, uv)*tint*vec4(1.0, 1.0, 1.0, step(turn, part));
    color.a *= clamp(min(min(inwards.x, inwards.y), min(inwards.z, inwards.w)), 0.0, 1.0);
}
