#version 330
in vec2 uv;
flat in vec4 tint;
uniform sampler2D texture0;
out vec4 color;

void main() {
    color = texture(texture0, uv)*tint;
}
