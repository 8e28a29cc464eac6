// A wreck: burnt, and finally dissolved from its edges.
#include "scene"
#pragma queue 3100

uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(0.42, 0.38, 0.38, 1.0);
uniform float _DissolveState = 1.0; // 1 is whole, 0 is gone

#ifdef VERTEX
out vec4 color;
out vec3 place;
out vec2 uv;

void main()
{
    vec3 world = toWorld(vertexPosition);
    color = vec4(vertexColor.rgb * _Color.rgb * lightOn(turned(vertexNormal)), vertexColor.a);
    place = vertexPosition * 5.0;
    uv = vertexUv;
    gl_Position = onScreen(world);
}
#else
in vec4 color;
in vec3 place;
in vec2 uv;
out vec4 result;

void main()
{
    vec3 wave = sin(place) * cos(place.yzx * 1.7 + 1.3);
    float left = _DissolveState * 1.04 - (dot(wave, vec3(0.25)) + 0.5) * 0.98;
    if (left < 0.0 && _DissolveState < 1.0)
        discard;

    vec3 skin = mix(vec3(1.0), texture(_MainTex, uv).rgb, color.a);
    float ember = _DissolveState < 1.0 ? smoothstep(0.09, 0.0, left) : 0.0;
    result = vec4(mix(color.rgb * skin, vec3(1.0, 0.55, 0.2), ember), 1.0);
}
#endif
