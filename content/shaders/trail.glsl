// Tracers, trails and tyre marks. The second u coordinate blends a vertex to white.
#include "scene"
#pragma queue 3600
#pragma blend alpha
#pragma depth read
#pragma two_sided

uniform vec4 _Color = vec4(1.0);

#ifdef VERTEX
out vec4 color;

void main()
{
    color = vertexColor * mix(_Color, vec4(1.0), vertexUv2.x);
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
