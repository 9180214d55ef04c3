#version 330
layout(location = 0) in vec4 part;   // of the ground: left, far, right, near
uniform mat4 view;
uniform vec2 size;                   // of all that is painted
uniform vec4 area;                   // centre and half size of what is shown of it
uniform float height;
out vec2 uv;
out vec2 place;                      // from -1 to 1 across the area

void main() {
    const int corners[6] = int[6](0, 1, 2, 2, 1, 3);
    int corner = corners[gl_VertexID];
    vec2 p = vec2((corner & 1) == 0 ? part.x : part.z, (corner & 2) == 0 ? part.w : part.y);
    p = clamp(p, max(-size/2.0, area.xy - area.zw), min(size/2.0, area.xy + area.zw));
    uv = p/size + 0.5;
    place = (p - area.xy)/area.zw;
    gl_Position = view*vec4(p.x, height, p.y, 1.0);
}
