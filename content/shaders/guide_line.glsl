// Arrows that run along the ground toward a tutorial marker. They are counted from the marker, so they don't slide with the vehicle.
#include "scene"
#pragma queue 2900
#pragma blend alpha
#pragma depth read
#pragma two_sided

uniform vec4 _Color = vec4(1.0);
uniform float _Length = 1.0; // in units

#ifdef VERTEX
out vec3 place; // across (-1 to 1), units from the marker, scroll

void main()
{
    place = vec3(vertexUv.x, (0.5 - vertexPosition.z) * _Length, cycle(1.6));
    gl_Position = onScreenAbove(toWorld(vertexPosition));
}
#else
in vec3 place;
out vec4 result;

void main()
{
    float across = abs(place.x);
    float band = abs(fract((place.y - across * 0.55) / 1.25 + place.z) - 0.5);
    float outline = smoothstep(0.25, 0.21, band) * smoothstep(1.0, 0.92, across);
    float core = smoothstep(0.18, 0.14, band) * smoothstep(0.88, 0.8, across);
    float ends = smoothstep(0.0, 0.6, place.y) * smoothstep(1.8, 2.8, _Length - place.y);
    result = vec4(_Color.rgb * mix(0.3, 1.0, core), _Color.a * outline * ends * mix(0.5, 1.0, core));
}
#endif
