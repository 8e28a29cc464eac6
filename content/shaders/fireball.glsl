// The billows of an explosion: lumpy, hot in the middle and darker at the rim, so that they stand out against sand.
#include "scene"
#pragma queue 3700
#pragma blend alpha
#pragma depth read
#pragma two_sided

#ifdef VERTEX
out vec4 color;
out vec2 place;
out vec2 phase;

void main()
{
    vec3 world = toWorld(vertexPosition);
    color = vertexColor;
    place = vertexUv;
    phase = vertexUv * 3.6 + world.xz * 1.3 + world.y;
    gl_Position = onScreenBefore(world, 2.5); // its lower half would sink into the ground
}
#else
in vec4 color;
in vec2 place;
in vec2 phase;
out vec4 result;

void main()
{
    vec2 wave = abs(fract(phase * 0.159) - 0.5) * 4.0 - 1.0;
    wave *= 1.5 - 0.5 * wave * wave;
    float inside = max(0.8 - dot(place, place) + 0.2 * wave.x * wave.y, 0.0);
    vec3 heat = mix(vec3(0.9, 0.5, 0.3), vec3(1.1, 1.25, 1.3), min(inside * 1.25, 1.0));
    result = vec4(color.rgb * heat, color.a * min(inside * 2.4, 1.0));
}
#endif
