#version 330
in vec3 vertexPosition;
in vec2 vertexTexCoord;   // x: the spectator's own beat; 0 stands still
in vec4 vertexColor;      // alpha below 1: light that pierces the night air
uniform mat4 mvp;
uniform float time;
uniform float joy;
uniform float haze;
out vec4 tint;

void main() {
    float beat = vertexTexCoord.x;
    float hop = abs(sin(time*(3.0 + 2.0*fract(beat*7.0)) + beat*6.28))*(0.05 + 0.45*joy)*step(0.001, beat);
    gl_Position = mvp*vec4(vertexPosition + vec3(0.0, hop, 0.0), 1.0);
    float far = haze*smoothstep(8.0, 34.0, gl_Position.w)*step(0.99, vertexColor.a);
    tint = vec4(mix(vertexColor.rgb, vec3(0.25, 0.16, 0.46), far), 1.0);
}
