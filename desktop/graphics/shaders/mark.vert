#version 330
layout(location = 0) in vec4 place;   // x and z on the ground, cosine and sine of the heading
layout(location = 1) in vec4 form;    // shape, radius, width, half the opening of a cone or the depth of an area
layout(location = 2) in vec4 color;
uniform mat4 view;
out vec2 local;                       // y runs along the heading
flat out vec4 mark;
flat out vec4 tint;

const float Arrow = 3.0, Area = 6.0;

void main() {
    const int corners[6] = int[6](0, 1, 2, 2, 1, 3);
    int corner = corners[gl_VertexID];
    float reach = (form.x == Area ? max(form.y, form.w) : form.y) + form.z + (form.x == Arrow ? 0.95 : 0.1);
    local = (vec2(corner & 1, corner >> 1)*2.0 - 1.0)*reach;
    vec2 ahead = place.zw, aside = vec2(-ahead.y, ahead.x), p = place.xy + ahead*local.y + aside*local.x;
    gl_Position = view*vec4(p.x, 0.004, p.y, 1.0);
    mark = form;
    tint = color;
}
