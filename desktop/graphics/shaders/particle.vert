#version 330
layout(location = 0) in vec4 place;   // where in the picture's space, and how large
layout(location = 1) in vec4 form;    // shape, cosine and sine of its turn, how wide its face is seen
layout(location = 2) in vec4 color;
uniform mat4 view;
uniform vec3 right;
uniform vec3 up;
out vec2 local;
flat out float shape;
flat out vec4 tint;

void main() {
    const int corners[6] = int[6](0, 1, 2, 2, 1, 3);
    int corner = corners[gl_VertexID];
    local = vec2(corner & 1, corner >> 1)*2.0 - 1.0;
    vec2 p = vec2(local.x*form.w, local.y)*place.w*0.5;
    p = vec2(p.x*form.y - p.y*form.z, p.x*form.z + p.y*form.y);
    gl_Position = view*vec4(place.xyz + right*p.x + up*p.y, 1.0);
    shape = form.x;
    tint = color;
}
