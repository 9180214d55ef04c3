#version 330
in vec2 uv;
in vec4 inwards;    // the way from where it has faded away, 1 where it has come back
flat in vec4 tint;
uniform sampler2D texture0;
out vec4 color;

void main() {
    color = texture(texture0, uv)*tint;
    color.a *= clamp(min(min(inwards.x, inwards.y), min(inwards.z, inwards.w)), 0.0, 1.0);
}
