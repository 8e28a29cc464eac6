// The painted ground. Outside the safe circle of a shrinking battlefield it burns red.
#include "scene"
#include "battlefield"
#pragma queue 2100

uniform sampler2D _MainTex;
uniform vec4 _TintColor = vec4(1.0);

#ifdef VERTEX
out vec2 uv;
out vec2 place;

void main()
{
    vec3 world = toWorld(vertexPosition);
    uv = vertexUv;
    place = world.xz;
    gl_Position = onScreen(world);
}
#else
in vec2 uv;
in vec2 place;
out vec4 result;

void main()
{
    result = vec4(texture(_MainTex, uv).rgb * _TintColor.rgb, 1.0);
#ifdef DEATH_AREA_ENABLED
    result.rgb = inDeathArea(result.rgb, place);
#endif
}
#endif
