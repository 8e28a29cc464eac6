// The bubble of spawn protection: a billboard that is shaded like a glass ball.
#include "scene"
#pragma queue 3650
#pragma blend alpha
#pragma depth read
#pragma two_sided

uniform vec4 _Color = vec4(0.75, 0.93, 1.0, 0.85);

#ifdef VERTEX
out vec2 place;
out float pulse;

void main()
{
    vec3 center = toWorld(vec3(0.0));
    float radius = distance(toWorld(vec3(0.5, 0.0, 0.0)), center);
    vec3 toEye = normalize(eye - center);
    vec3 right = normalize(cross(toEye, vec3(0.0, 1.0, 0.001)));
    place = vertexUv;
    pulse = 0.85 + 0.15 * sin(cycle(1.43) * TAU);
    gl_Position = onScreenBefore(center + (right * place.x + cross(right, toEye) * place.y) * radius, radius * 1.5);
}
#else
in vec2 place;
in float pulse;
out vec4 result;

void main()
{
    float away = dot(place, place);
    result = vec4(_Color.rgb, _Color.a * pulse * (0.12 + away * away * away) * clamp((1.0 - away) * 18.0, 0.0, 1.0));
}
#endif
