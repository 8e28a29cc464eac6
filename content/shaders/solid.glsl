// Moving objects: lit per vertex, with ambient occlusion from the vertex colour.
#include "scene"

uniform vec4 _Color = vec4(1.0);
uniform float _Shine = 0.12;

#ifdef VERTEX
out vec3 color;

void main()
{
    vec3 world = toWorld(vertexPosition);
    vec3 normal = turned(vertexNormal);
    vec3 toEye = normalize(eye - world);
    color = vertexColor.rgb * _Color.rgb * lightOn(normal) + _Shine * shineOn(normal, toEye, 12.0);
    gl_Position = onScreen(world);
}
#else
in vec3 color;
out vec4 result;

void main()
{
    result = vec4(color, 1.0);
}
#endif
