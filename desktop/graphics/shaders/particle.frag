#version 330
in vec2 local;
flat in float shape;
flat in vec4 tint;
out vec4 color;

const int Dot = 0, Square = 1, Puff = 2, Star = 3, Ring = 4, Spark = 5;

void main() {
    int kind = int(shape + 0.5);
    float away = length(local), cover = 1.0;
    if (kind == Dot) {
        cover = step(away, 1.0);
    } else if (kind == Puff) {
        cover = step(away, 1.0)*mix(0.55, 0.8, step(length(local - vec2(-0.18, 0.2)), 0.75));   // a cloud in two tones
    } else if (kind == Star) {
        float ray = abs(fract(atan(local.x, local.y)*5.0/6.2831853 + 0.5) - 0.5)*2.0;
        cover = step(away, mix(1.0, 0.45, ray));
    } else if (kind == Ring) {
        cover = step(away, 1.0)*smoothstep(0.6, 0.8, away);
    } else if (kind == Spark) {
        cover = step(abs(local.x)*4.0 + abs(local.y), 1.0);
    }
    if (cover <= 0.0) discard;
    color = vec4(tint.rgb, tint.a*cover);
}
