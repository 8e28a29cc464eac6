// A sector's markings on the ground, in its holder's colour: the border line uses _Tint, the glow inside it _TintColor.
#include "scene"
#pragma queue 2300
#pragma blend alpha
#pragma depth read
#pragma two_sided

uniform vec4 _Tint = vec4(1.0);
uniform vec4 _TintColor = vec4(1.0);

#ifdef VERTEX
out vec4 color;

void main()
{
    color = vertexColor * _Tint * _TintColor;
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
