// Dense smoke, through which players still see their own vehicle.
#include "scene"
#include "battlefield"
#pragma queue 3700
#pragma blend alpha
#pragma depth read
#pragma two_sided

uniform vec4 _Color = vec4(1.0);

#ifdef VERTEX
out vec4 color;
out vec2 place;
out vec2 fromHero;

void main()
{
    color = vertexColor * _Color;
    place = vertexUv;
    vec3 world = toWorld(vertexPosition);
    fromHero = (world.xz - _HeroPosition.xz) / 3.5;
    gl_Position = onScreenBefore(world, 2.0); // its lower half would sink into the ground
}
#else
in vec4 color;
in vec2 place;
in vec2 fromHero;
out vec4 result;

void main()
{
    float inside = 1.0 - dot(place, place);
    float light = 0.84 + 0.3 * dot(place, vec2(-0.6, 0.6)) + 0.2 * inside;
    float clearing = clamp(dot(fromHero, fromHero) * 1.1 - 0.1, 0.1, 1.0);
    result = vec4(color.rgb * light, color.a * clamp(inside * 2.5, 0.0, 1.0) * clearing);
}
#endif
