// Rockets, mines and turrets. Vertex alpha is the mask for the team colour, which is never deeply shaded.
#include "scene"
#pragma queue 3100

uniform vec4 _Color = vec4(1.0);

#ifdef VERTEX
out vec3 color;

void main()
{
    vec3 light = lightOn(turned(vertexNormal));
    color = vertexColor.rgb * mix(light, _Color.rgb * mix(light, vec3(1.0), 0.5), vertexColor.a);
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
