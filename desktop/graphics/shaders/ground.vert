#version 330
in vec3 vertexPosition;
in vec2 vertexTexCoord;
uniform mat4 mvp;
uniform vec4 area;            // centre and half size of the ground that the shadows cover
out vec2 uv;
out vec2 place;               // from -1 to 1 where there are shadows

void main() {
    uv = vertexTexCoord;
    place = (vertexPosition.xz - area.xy)/area.zw;
    gl_Position = mvp*vec4(vertexPosition, 1.0);
}
