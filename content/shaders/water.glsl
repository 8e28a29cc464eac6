// Glints that drift over water. The water's own colour is painted into the ground below.
#include "scene"
#pragma queue 2200
#pragma blend alpha
#pragma depth read

#ifdef VERTEX
out vec3 waves;
out float opacity;

void main()
{
    vec3 world = toWorld(vertexPosition);
    waves = vec3(
        world.z * 5.0 + cycle(0.127) * TAU, world.x * 1.3 + world.z - cycle(0.143) * TAU, world.x * 1.7 + cycle(0.175) * TAU);
    opacity = vertexColor.a;
    gl_Position = onScreenAbove(world);
}
#else
in vec3 waves;
in float opacity;
out vec4 result;

void main()
{
    float crest = sin(waves.x + sin(waves.z) * 1.4) * sin(waves.y);
    result = vec4(0.82, 0.93, 0.93, smoothstep(0.55, 0.9, crest) * 0.4 * opacity);
}
#endif
