// Unlit flames: drops that taper along v, with a hot core.
#include "scene"
#pragma queue 3700
#pragma blend alpha
#pragma depth read
#pragma two_sided

#ifdef VERTEX
out vec4 color;
out vec2 place;

void main()
{
    color = vertexColor;
    place = vertexUv;
    gl_Position = onScreenBefore(toWorld(vertexPosition), 2.0);
}
#else
in vec4 color;
in vec2 place;
out vec4 result;

void main()
{
    vec2 drop = vec2(place.x * (1.45 + 0.7 * place.y + 0.3 * place.y * place.y), place.y);
    float inside = max(1.0 - dot(drop, drop), 0.0);
    result = vec4(color.rgb + vec3(0.1, 0.3, 0.25) * inside * inside * color.r, color.a * min(inside * 2.2, 1.0));
}
#endif
