// Ground decals: shadows, rings under vehicles, zones. They are drawn in queue order and don't write depth.
#include "scene"
#pragma queue 3000
#pragma blend alpha
#pragma depth read
#pragma two_sided

uniform vec4 _Color = vec4(1.0);

#ifdef VERTEX
out vec4 color;

void main()
{
    color = vertexColor * _Color;
    gl_Position = onScreenAbove(toWorld(vertexPosition));
}
#else
in vec4 color;
out vec4 result;

void main()
{
    result = color;
}
#endif
