// Particles that lie on the ground: scorch marks and puddles, or with _Ring the edge of a shock wave.
#include "scene"
#pragma queue 2550
#pragma blend alpha
#pragma depth read
#pragma two_sided

uniform vec4 _Color = vec4(1.0);
uniform float _Ring = 0.0;

#ifdef VERTEX
out vec4 color;
out vec2 place;

void main()
{
    color = vertexColor * _Color;
    place = vertexUv;
    vec3 world = toWorld(vertexPosition);
    gl_Position = onScreenAbove(vec3(world.x, 0.0, world.z));
}
#else
in vec4 color;
in vec2 place;
out vec4 result;

void main()
{
    float away = dot(place, place);
    float disc = clamp((1.0 - away) * 1.6, 0.0, 1.0);
    float ring = away * away * away * clamp((1.0 - away) * 14.0, 0.0, 1.0) * 1.4;
    result = vec4(color.rgb, color.a * mix(disc, ring, _Ring));
}
#endif
