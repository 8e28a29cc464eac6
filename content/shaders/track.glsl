// The links of a track, which move with the texture's offset.
#include "scene"
#pragma queue 3100
#pragma opacity _Transparency

uniform vec4 _MainTexOffset = vec4(0.0);
uniform float _Transparency = 1.0;

#ifdef VERTEX
out vec3 color;
out float way;

void main()
{
    vec3 world = toWorld(vertexPosition);
    color = vertexColor.rgb * lightOn(turned(vertexNormal));
    way = vertexUv.x * 4.5 + _MainTexOffset.x;
    gl_Position = onScreen(world);
}
#else
in vec3 color;
in float way;
out vec4 result;

void main()
{
    float link = abs(fract(way) - 0.5) * 2.0;
    result = vec4(color * mix(0.5, 1.25, smoothstep(0.25, 0.45, link)), _Transparency);
}
#endif
