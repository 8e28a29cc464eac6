// Trees that sway a little. A see-through forest is most transparent around the player's vehicle.
// Drawn after the vehicles: a faded forest still writes depth, which would hide the vehicle inside it.
#include "scene"
#include "battlefield"
#pragma queue 3150
#pragma opacity _Opacity

uniform float _Opacity = 1.0;

#ifdef VERTEX
out vec4 color;

void main()
{
    vec3 world = toWorld(vertexPosition);
    world.x += sin(cycle(0.223) * TAU + world.z * 0.6 + world.x * 0.3) * 0.035 * max(vertexPosition.y - 0.8, 0.0);
    float heroDistance = distance(world.xz, _HeroPosition.xz);
    if (_HeroPosition.w > 0.0) // trees bend down around the player's vehicle, which they would hide when it stands just behind them
        world.y *= mix(0.3, 1.0, smoothstep(2.5, 6.0, heroDistance));
    vec3 normal = turned(vertexNormal);
    float near = 1.0 - clamp(heroDistance / max(_HeroPosition.w, 0.01), 0.0, 1.0);
    float clearing = smoothstep(0.3, 0.7, near) * min((1.0 - _Opacity) * 2.0, 0.8);
    color = vec4(vertexColor.rgb * lightOn(normal), _Opacity * (1.0 - clearing));
    gl_Position = onScreen(world);
}
#else
in vec4 color;
out vec4 result;

void main()
{
    result = color;
}
#endif
