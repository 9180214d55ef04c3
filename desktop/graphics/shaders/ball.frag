#version 330
in vec3 normal;
in vec3 rest;
out vec4 color;
uniform vec4 flash;     // a colour, and how much of it lies over the ball

void main() {
    // Twelve dark patches sit on the corners of an icosahedron.
    const float p = 0.5257311, q = 0.8506508;
    vec3 a = abs(rest);
    float d = max(a.x*p + a.y*q, max(a.y*p + a.z*q, a.z*p + a.x*q));
    vec3 c = mix(vec3(1.0, 0.98, 0.94), vec3(0.16, 0.10, 0.34), smoothstep(0.905, 0.925, d));
    float lit = smoothstep(-0.1, 0.2, dot(normalize(normal), normalize(vec3(-0.45, 0.80, 0.55))));
    color = vec4(mix(c*mix(vec3(0.55, 0.55, 0.85), vec3(1.05), lit), flash.rgb, flash.a), 1.0);
}
