// Smoke, dust and fire: small clouds with a lit and a shaded side.
#include "scene"
#pragma queue 3700
#pragma blend alpha
#pragma depth read
#pragma two_sided

uniform vec4 _Color = vec4(1.0);
uniform float _Softness = 0.4; // how much of the radius fades out

#ifdef VERTEX
out vec4 color;
out vec2 place;

void main()
{
    color = vertexColor * _Color;
    place = vertexUv;
    gl_Position = onScreenBefore(toWorld(vertexPosition), 2.0); // its lower half would sink into the ground
}
#else
in vec4 color;
in vec2 place;
out vec4 result;

void main()
{
    float inside = max(1.0 - dot(place, place), 0.0);
    float light = 0.84 + 0.3 * dot(place, vec2(-0.6, 0.6)) + 0.2 * inside;
    result = vec4(color.rgb * light, color.a * min(inside / _Softness, 1.0));
}
#endif
