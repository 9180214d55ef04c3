#version 330
layout(location = 0) in vec4 area;      // the drawn rectangle, from the middle of the shape: left, top, right, bottom
layout(location = 1) in vec4 pivot;     // the middle in the window, cosine and sine of its turn
layout(location = 2) in vec4 box;       // width, height, radius, border
layout(location = 3) in vec4 more;      // slant, lip, shadow, shine
layout(location = 4) in vec4 face;      // split, glow, opacity of all of it, sideways
layout(location = 5) in vec4 topColor;
layout(location = 6) in vec4 bottomColor;
layout(location = 7) in vec4 edgeColor;
layout(location = 8) in vec4 lipColor;
layout(location = 9) in vec4 fade;      // where it has faded away in the window: left, top, right, bottom
uniform vec2 window;
uniform float fadeLength;
out vec2 place;
out vec4 inwards;
flat out vec4 shape;
flat out vec4 detail;
flat out vec4 surface;
flat out vec4 top;
flat out vec4 bottom;
flat out vec4 edge;
flat out vec4 lip;

void main() {
    const int corners[6] = int[6](0, 1, 2, 2, 1, 3);
    int corner = corners[gl_VertexID];
    place = vec2((corner & 1) == 0 ? area.x : area.z, (corner & 2) == 0 ? area.y : area.w);
    vec2 turned = vec2(place.x*pivot.z - place.y*pivot.w, place.x*pivot.w + place.y*pivot.z) + pivot.xy;
    gl_Position = vec4(turned.x/window.x*2.0 - 1.0, 1.0 - turned.y/window.y*2.0, 0.0, 1.0);
    inwards = vec4(turned - fade.xy, fade.zw - turned)/fadeLength;
    shape = box;
    detail = more;
    surface = face;
    top = topColor;
    bottom = bottomColor;
    edge = edgeColor;
    lip = lipColor;
}
