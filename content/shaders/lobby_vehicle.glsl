// A vehicle in the hangar: it fades in and out, and cross-fades between two skins.
#include "scene"
#pragma queue 3100
#pragma opacity _Alpha

uniform sampler2D _MainTex;
uniform sampler2D _TransitionMainTex;
uniform float _TransitionFactor = 0.0; // 1 shows the second skin
uniform float _Alpha = 1.0;
uniform vec4 _RimColor = vec4(0.56, 0.7, 1.0, 0.22);
uniform float _RimPower = 3.5;

#ifdef VERTEX
out vec4 color;
out vec3 shine;
out vec2 uv;

void main()
{
    vec3 world = toWorld(vertexPosition);
    vec3 normal = turned(vertexNormal);
    vec3 toEye = normalize(eye - world);
    float rim = sharpened(1.0 - max(dot(normal, toEye), 0.0), _RimPower);
    color = vec4(vertexColor.rgb * lightOn(normal), vertexColor.a);
    shine = vec3(0.16 * shineOn(normal, toEye, 16.0)) + _RimColor.rgb * _RimColor.a * rim;
    uv = vertexUv;
    gl_Position = onScreen(world);
}
#else
in vec4 color;
in vec3 shine;
in vec2 uv;
out vec4 result;

void main()
{
    vec3 skin = mix(texture(_MainTex, uv).rgb, texture(_TransitionMainTex, uv).rgb, _TransitionFactor);
    result = vec4(color.rgb * mix(vec3(1.0), skin, color.a) + shine, _Alpha);
}
#endif
