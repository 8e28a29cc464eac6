// Fire, flashes and sparks, blended additively.
#include "scene"
#pragma queue 3710
#pragma blend add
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
    gl_Position = onScreenBefore(toWorld(vertexPosition), 8.0); // the ground would cut it off with a straight edge
}
#else
in vec4 color;
in vec2 place;
out vec4 result;

void main()
{
    float inside = max(0.0, 1.0 - dot(place, place));
    result = vec4(color.rgb, color.a * inside * inside);
}
#endif
