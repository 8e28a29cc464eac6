// Glints that drift over water. The water's own colour is painted into the ground below.
#include "scene"
#pragma queue 2200
#pragma blend alpha
#pragma depth read

#ifdef VERTEX
out vec3 wave;
out float opacity;

void main()
{
    vec3 world = toWorld(vertexPosition);
    wave = vec3(world.xz, time);
    opacity = vertexColor.a;
    gl_Position = onScreenAbove(world);
}
#else
in vec3 wave;
in float opacity;
out vec4 result;

void main()
{
    float crest = sin(wave.y * 5.0 + sin(wave.x * 1.7 + wave.z * 1.1) * 1.4 + wave.z * 0.8) * sin(wave.x * 1.3 - wave.z * 0.9 + wave.y);
    result = vec4(0.82, 0.93, 0.93, smoothstep(0.55, 0.9, crest) * 0.4 * opacity);
}
#endif
