// Smoke and dust: soft balls, lit from the upper left like everything else.
#include "scene"
#pragma queue 3700
#pragma blend alpha
#pragma depth read
#pragma two_sided

uniform vec4 _Color = vec4(1.0);

#ifdef VERTEX
out vec4 color;
out vec2 place;

void main()
{
    color = vertexColor * _Color;
    place = vertexUv;
    gl_Position = onScreen(toWorld(vertexPosition));
}
#else
in vec4 color;
in vec2 place;
out vec4 result;

void main()
{
    float inside = 1.0 - dot(place, place);
    result = vec4(color.rgb, color.a * clamp(inside * 2.2, 0.0, 1.0));
}
#endif
