#version 330
in vec3 vertexPosition;
uniform mat4 mvp;
uniform mat4 matModel;
out vec3 normal;
out vec3 rest;

void main() {
    gl_Position = mvp*vec4(vertexPosition, 1.0);
    rest = normalize(vertexPosition);
    normal = mat3(matModel)*rest;
}
