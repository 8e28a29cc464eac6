// The arc of a lobbed shot: a strip from z 0 to 1, bent up to its full height in the middle.
#include "scene"
#pragma queue 3600
#pragma blend alpha
#pragma depth read
#pragma two_sided

uniform vec4 _Color = vec4(1.0);
uniform float _ArcAmplitude = 0.0;

#ifdef VERTEX
out float way;

void main()
{
    way = vertexPosition.z;
    vec3 world = toWorld(vertexPosition);
    world.y += 4.0 * way * (1.0 - way) * _ArcAmplitude;
    gl_Position = onScreen(world);
}
#else
in float way;
out vec4 result;

void main()
{
    float dash = smoothstep(0.35, 0.45, abs(fract(way * 14.0) - 0.5) * 2.0);
    result = vec4(_Color.rgb, _Color.a * dash * (0.45 + 0.55 * way));
}
#endif
