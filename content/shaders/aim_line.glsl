// The line of fire, from 0 to 1 along v. The part behind the first obstacle is drawn faintly.
#include "scene"
#pragma queue 3200
#pragma blend alpha
#pragma depth read
#pragma two_sided

uniform vec4 _Color = vec4(1.0);
uniform float _Fill = 1.0;  // fraction of the length from the muzzle to the end
uniform float _Start = 0.0; // v of the muzzle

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
    float way = (place.y - _Start) / (1.0 - _Start);
    float line = max(smoothstep(0.8, 0.9, side), step(0.988, way)) * 0.7 + 0.3 * (1.0 - way * 0.4);
    result = vec4(_Color.rgb, _Color.a * line * mix(0.15, 1.0, step(way, _Fill)) * smoothstep(-0.08, 0.02, way));
}
#endif
