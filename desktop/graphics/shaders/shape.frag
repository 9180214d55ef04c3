#version 330
in vec2 place;          // pixels from the middle of the shape
in vec4 inwards;        // the way from where it has faded away, 1 where it has come back
flat in vec4 shape;     // width, height, radius, border
flat in vec4 detail;    // slant, lip, shadow, shine; below 0 that far down a shade instead
flat in vec4 surface;   // split, glow, opacity, 1 for a fill from left to right
flat in vec4 top;
flat in vec4 bottom;
flat in vec4 edge;
flat in vec4 lip;
out vec4 color;

const vec3 Ink = vec3(0.07, 0.05, 0.16);

float cover(vec2 p, vec2 size, float r) {
    vec2 q = abs(p) - size/2.0 + r;
    return clamp(0.5 + r - length(max(q, 0.0)) - min(max(q.x, q.y), 0.0), 0.0, 1.0);
}

void main() {
    vec2 p = place, size = shape.xy - 2.0*shape.w;
    p.x += detail.x*p.y;                // stand the slanted shape upright
    float r = max(shape.z - shape.w, 0.0), inner = cover(p, size, r);
    float down = clamp((surface.w > 0.0 ? p.x/size.x : p.y/size.y) + 0.5, 0.0, 1.0);
    vec4 c = mix(top, bottom, surface.x > 0.0 ? step(surface.x, down) : down);
    c.rgb = mix(c.rgb, vec3(1.0), surface.y);
    c.rgb = mix(c.rgb, vec3(1.0), max(detail.w, 0.0)*(1.0 - cover(p - vec2(0.0, 2.0), size, r)));
    if (detail.w < 0.0) c.rgb = mix(c.rgb, Ink, 0.2*(1.0 - cover(p + vec2(0.0, detail.w), size, r)));
    if (detail.y > 0.0) c = mix(lip, c, cover(p + vec2(0.0, detail.y), size, r));
    if (shape.w > 0.0) c = mix(edge, c, inner);        // without a border not even a breath of its colour
    c.a *= cover(p, shape.xy, shape.z);
    float under = detail.z > 0.0 ? 0.55*cover(p - vec2(0.0, detail.z), shape.xy, shape.z)*(1.0 - c.a) : 0.0;
    color = vec4((c.rgb*c.a + Ink*under)/max(c.a + under, 0.001), (c.a + under)*surface.z*clamp(min(min(inwards.x, inwards.y), min(inwards.z, inwards.w)), 0.0, 1.0));
}
