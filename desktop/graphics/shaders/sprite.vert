#version 330
layout(location = 0) in vec4 area;     // the drawn rectangle, from the pivot: left, top, right, bottom
layout(location = 1) in vec4 pivot;    // a place in the window, cosine and sine of the turn around it
layout(location = 2) in vec4 source;   // the same rectangle in the texture
layout(location = 3) in vec4 color;
layout(location = 4) in vec4 fade;     // where it has faded away in the window: left, top, right, bottom
layout(location = 5) in float lean;    // how far the sides lean
uniform vec2 window;
uniform float fadeLength;
out vec2 uv;
out vec4 inwards;
flat out vec4 tint;

void main() {
    const int corners[6] = int[6](0, 1, 2, 2, 1, 3);
    int corner = corners[gl_VertexID];
    vec2 place = vec2((corner & 1) == 0 ? area.x : area.z, (corner & 2) == 0 ? area.y : area.w);
    float shift = -lean*place.y;
    place.x += shift;
    uv = vec2((corner & 1) == 0 ? source.x : source.z, (corner & 2) == 0 ? source.y : source.w);
    uv.x += shift*(source.z - source.x)/(area.z - area.x);
    vec2 turned = vec2(place.x*pivot.z - place.y*pivot.w, place.x*pivot.w + place.y*pivot.z) + pivot.xy;
    gl_Position = vec4(turned.x/window.x*2.0 - 1.0, 1.0 - turned.y/window.y*2.0, 0.0, 1.0);
    inwards = vec4(turned - fade.xy, fade.zw - turned)/fadeLength;
    tint = color;
}
