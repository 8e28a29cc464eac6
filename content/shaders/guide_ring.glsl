// The ring of a tutorial marker, with a ripple that spreads from its middle.
#include "scene"
#pragma queue 2900
#pragma blend alpha
#pragma depth read
#pragma two_sided

uniform vec4 _Color = vec4(1.0);

#ifdef VERTEX
out vec3 place; // x and y from -1 to 1, and the ripple's radius

void main()
{
    place = vec3(vertexUv, cycle(0.8));
    gl_Position = onScreenAbove(toWorld(vertexPosition));
}
#else
in vec3 place;
out vec4 result;

void main()
{
    float away = length(place.xy);
    float disc = smoothstep(1.0, 0.97, away);
    float ring = smoothstep(0.8, 0.83, away);
    float ripple = smoothstep(0.12, 0.0, abs(away - place.z * 0.85)) * (1.0 - place.z);
    vec3 color = _Color.rgb * mix(1.0, 0.4, smoothstep(0.93, 0.96, away));
    result = vec4(color, _Color.a * disc * max(ring, 0.28 + 0.6 * ripple));
}
#endif
