// Leaves and trunks that sway a little. Near the player's vehicle they become see-through.
#include "scene"
#include "battlefield"
#pragma queue 3100
#pragma opacity _Opacity

uniform float _Opacity = 1.0;
uniform vec4 _TintColor = vec4(1.0);

#ifdef VERTEX
out vec3 color;

void main()
{
    vec3 world = toWorld(vertexPosition);
    vec3 normal = turned(vertexNormal);
    color = vertexColor.rgb * _TintColor.rgb * lightOn(normal);
    gl_Position = onScreen(world);
}
#else
in vec3 color;
out vec4 result;

void main()
{
    result = vec4(color, _Opacity);
}
#endif
