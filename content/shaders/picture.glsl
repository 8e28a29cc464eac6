// An unlit texture, for ground marks, indicators and screens. Its offset makes it scroll.
#include "scene"
#pragma queue 3000
#pragma blend alpha
#pragma depth read
#pragma two_sided

uniform sampler2D _MainTex;
uniform vec4 _MainTexOffset = vec4(0.0);
uniform vec4 _Color = vec4(1.0);
uniform vec4 _Tint = vec4(1.0);

#ifdef VERTEX
out vec4 color;
out vec2 uv;

void main()
{
    color = vertexColor * _Color * _Tint;
    uv = vertexUv + _MainTexOffset.xy;
    gl_Position = onScreenAbove(toWorld(vertexPosition));
}
#else
in vec4 color;
in vec2 uv;
out vec4 result;

void main()
{
    result = texture(_MainTex, uv) * color;
}
#endif
