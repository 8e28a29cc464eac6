// Unlit flames: drops that taper along v, with a hot core.
#include "scene"
#pragma queue 3700
#pragma blend alpha
#pragma depth read
#pragma two_sided

#ifdef VERTEX
out vec4 color;
out vec2 place;
out float phase;

void main()
{
    color = vertexColor;
    place = vertexUv;
    vec3 world = toWorld(vertexPosition);
    phase = vertexUv.y * 0.45 + (world.x + world.z) * 0.2 - cycle(2.3);
    gl_Position = onScreenBefore(world, 2.0);
}
#else
in vec4 color;
in vec2 place;
in float phase;
out vec4 result;

void main()
{
    float lick = (abs(fract(phase) - 0.5) - 0.25) * (place.y + 1.0) * 0.55;
    vec2 drop = vec2((place.x + lick) * (1.45 + 0.7 * place.y + 0.3 * place.y * place.y), place.y);
    float inside = max(1.0 - dot(drop, drop), 0.0);
    vec3 rim = color.rgb * mix(vec3(1.0, 1.0 - 0.28 * color.r, 0.7), vec3(1.0), min(inside * 1.8, 1.0));
    result = vec4(rim + vec3(0.1, 0.3, 0.2) * inside * inside * color.r, color.a * min(inside * 2.6, 1.0));
}
#endif
