#version 330
in vec2 local;
flat in vec4 mark;
flat in vec4 tint;
out vec4 color;

const int Ring = 0, DashedRing = 1, Disc = 2, Arrow = 3, Shadow = 4, Area = 5;

// How much of a pixel lies inside, from the distance to the edge: negative inside.
float fill(float distance) {
    return clamp(0.5 - distance/max(fwidth(distance), 1e-4), 0.0, 1.0);
}

void main() {
    int shape = int(mark.x + 0.5);
    float radius = mark.y, width = mark.z, away = length(local), turn = atan(local.x, local.y), cover = 0.0;
    float ring = fill(abs(away - radius) - width*0.5);
    if (shape == Ring) {
        cover = max(ring, 0.18*fill(away - radius));   // a breath of colour inside
    } else if (shape == DashedRing) {
        cover = ring*clamp(0.5 + (abs(fract(turn*12.0/6.2831853) - 0.5) - 0.2)*radius*0.5236/max(fwidth(away), 1e-4), 0.0, 1.0);
    } else if (shape == Disc) {
        cover = fill(away - radius);
    } else if (shape == Arrow) {
        vec2 p = vec2(abs(local.x), local.y - radius - 0.25);
        cover = fill(max(-p.y, (p.x - (0.6 - p.y)*0.42)*0.92));
    } else if (shape == Shadow) {
        cover = 1.0 - smoothstep(0.4*radius, radius, away);
    } else if (shape == Area) {
        vec2 p = abs(local) - vec2(radius, mark.w);
        float edge = max(p.x, p.y), stripe = fill((abs(fract((local.x + local.y)*0.5) - 0.5) - 0.25)*1.414);
        cover = max(fill(abs(edge + width*0.5) - width*0.5), fill(edge)*mix(0.12, 0.24, stripe));
    }
    color = vec4(tint.rgb, tint.a*cover);
}
