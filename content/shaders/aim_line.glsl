// The way that a shot will take, from 0 to 1 along v. What lies behind the first obstacle is only hinted at.
#include "scene"
#pragma queue 3200
#pragma blend alpha
#pragma depth read
#pragma two_sided

uniform vec4 _Color = vec4(1.0);
uniform float _Fill = 1.0;

#ifdef VERTEX
out vec2 place;

void main()
{
    place = vertexUv;
    gl_Position = onScreenAbove(toWorld(vertexPosition));
}
#else
in vec2 place;
out vec4 result;

void main()
{
    float side = abs(place.x * 2.0 - 1.0);
    float line = smoothstep(0.82, 0.9, side) * 0.9 + 0.32 * (1.0 - place.y * 0.5);
    result = vec4(_Color.rgb, _Color.a * line * mix(0.2, 1.0, step(place.y, _Fill)));
}
#endif
