// The edge of a cone of fire: u is 1 at its outside and 0 inside. Narrow cones shine brighter.
#include "scene"
#pragma queue 3200
#pragma blend alpha
#pragma depth read
#pragma two_sided

uniform vec4 _Color = vec4(1.0);
uniform float _Angle = 0.1; // share of the full circle

#ifdef VERTEX
out float edge;

void main()
{
    edge = vertexUv.x;
    gl_Position = onScreenAbove(toWorld(vertexPosition));
}
#else
in float edge;
out vec4 result;

void main()
{
    result = vec4(_Color.rgb, _Color.a * (0.2 + 0.8 * smoothstep(0.15, 0.5, edge)) * mix(1.0, 0.75, _Angle));
}
#endif
