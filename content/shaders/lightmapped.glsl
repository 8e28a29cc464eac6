// Static geometry, with its lighting baked into a texture.
#include "scene"

uniform vec4 _TintColor = vec4(1.0);
uniform sampler2D _Lightmap;
uniform vec4 _LightmapPart = vec4(1.0, 1.0, 0.0, 0.0); // scale and offset

#ifdef VERTEX
out vec3 color;
out vec2 uv;

void main()
{
    color = vertexColor.rgb * _TintColor.rgb;
    uv = vertexUv2 * _LightmapPart.xy + _LightmapPart.zw;
    gl_Position = onScreen(toWorld(vertexPosition));
}
#else
in vec3 color;
in vec2 uv;
out vec4 result;

void main()
{
    result = vec4(color * texture(_Lightmap, uv).rgb, 1.0);
}
#endif
