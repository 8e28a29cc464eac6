// Smoke, dust and fire: small clouds with a lit and a shaded side.
#include "scene"
#include "battlefield"
#pragma queue 3700
#pragma blend alpha
#pragma depth read
#pragma two_sided

uniform vec4 _Color = vec4(1.0);
uniform float _Softness = 0.4; // how much of the radius fades out
uniform float _Clearing = 0.0; // how much of it is missing around the player's vehicle, which it would hide

#ifdef VERTEX
out vec4 color;
out vec2 place;
out vec2 ground;

void main()
{
    color = vertexColor * _Color;
    place = vertexUv;
    vec3 world = toWorld(vertexPosition);
    ground = world.xz;
    gl_Position = onScreenBefore(world, 2.0); // its lower half would sink into the ground
}
#else
in vec4 color;
in vec2 place;
in vec2 ground;
out vec4 result;

void main()
{
    float inside = max(1.0 - dot(place, place), 0.0);
    float light = 0.84 + 0.3 * dot(place, vec2(-0.6, 0.6)) + 0.2 * inside;
    float opacity = color.a * min(inside / _Softness, 1.0);
    if (_Clearing > 0.0)
        opacity *= 1.0 - _Clearing * (1.0 - smoothstep(1.5, 3.5, distance(ground, _HeroPosition.xz)));
    result = vec4(color.rgb * light, opacity);
}
#endif
