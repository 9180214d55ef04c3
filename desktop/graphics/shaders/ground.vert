#version 330
in vec3 vertexPosition;
in vec2 vertexTexCoord;
uniform mat4 mvp;
out vec2 uv;
out vec2 ground;

void main() {
    uv = vertexTexCoord;
    ground = vertexPosition.xz;
    gl_Position = mvp*vec4(vertexPosition, 1.0);
}
