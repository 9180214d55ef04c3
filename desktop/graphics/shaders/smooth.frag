#version 330
in vec2 uv;
uniform sampler2D texture0;
out vec4 color;

const vec3 Light = vec3(0.3, 0.59, 0.11);

vec3 at(vec2 pixels) {
    return texture(texture0, uv + pixels/vec2(textureSize(texture0, 0))).rgb;
}

void main() {
    color = vec4(at(vec2(0.0)), 1.0);
    vec4 corners = Light*mat4x3(at(vec2(-0.5, -0.5)), at(vec2(0.5, -0.5)), at(vec2(-0.5, 0.5)), at(vec2(0.5, 0.5)));
    float low = min(min(corners.x, corners.y), min(corners.z, corners.w)), high = max(max(corners.x, corners.y), max(corners.z, corners.w));
    if (high - low < 0.05) return;

    // Where dark meets bright, pixels are mixed along the edge between them: a few, or more if nothing else comes in with them.
    vec2 edge = vec2(corners.x + corners.y - corners.z - corners.w, corners.y + corners.w - corners.x - corners.z);
    edge = clamp(edge/(min(abs(edge.x), abs(edge.y)) + 0.03), -6.0, 6.0);
    vec3 few = 0.5*(at(-edge/6.0) + at(edge/6.0)), more = 0.5*few + 0.25*(at(-edge/2.0) + at(edge/2.0));
    float light = dot(Light, more);
    color.rgb = light < low || light > high ? few : more;
}
