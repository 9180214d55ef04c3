#version 330
#include ground.glsl
in vec2 place;
uniform sampler2D texture1;   // shadows, one channel for each floodlight

void main() {
    shine(texture(texture1, place*0.5 + 0.5).rg);
}
