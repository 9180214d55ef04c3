#version 330
in vec3 vertexPosition;
in vec2 vertexTexCoord;
in vec4 vertexColor;
uniform mat4 mvp;
uniform vec4 hit;      // where the ball struck, and how hard the net still swings
uniform vec3 push;     // along which way it gives
out vec2 uv;
out vec4 tint;

void main() {
    vec3 away = vertexPosition - hit.xyz;
    // Alpha says how loosely this corner hangs: the frame holds the rest.
    float give = vertexColor.a*hit.w*exp(-dot(away, away)*0.9);
    gl_Position = mvp*vec4(vertexPosition + push*give, 1.0);
    uv = vertexTexCoord;
    tint = vec4(vertexColor.rgb, 0.6);
}
