// Static geometry, with its lighting baked into the vertex colours.
#include "scene"

uniform vec4 _TintColor = vec4(1.0);

#ifdef VERTEX
out vec3 color;

void main()
{
    color = vertexColor.rgb * _TintColor.rgb;
    gl_Position = onScreen(toWorld(vertexPosition));
}
#else
in vec3 color;
out vec4 result;

void main()
{
    result = vec4(color, 1.0);
}
#endif
