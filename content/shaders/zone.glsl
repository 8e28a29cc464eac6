// A circular zone on the ground: a sharp edge, and a disc inside that grows until the zone takes effect.
#include "scene"
#pragma queue 2600
#pragma blend alpha
#pragma depth read
#pragma two_sided

uniform vec4 _Color = vec4(1.0);
uniform vec4 _scale = vec4(1.0, 1.0, 0.0, 0.0); // the circle's diameters in units: keeps the edge equally thick at every size
uniform float _Fill = 0.0;
uniform float _Edge = 0.3; // twice the edge's width in units

#ifdef VERTEX
out vec2 place;

void main()
{
    place = vertexUv;
    gl_Position = onScreenAbove(toWorld(vertexPosition));
}
#else
in vec2 place;
out vec4 result;

void main()
{
    float away = length(place);
    float edge = _Edge / max(_scale.x, 1.0);
    float ring = smoothstep(1.0 - edge * 1.3, 1.0 - edge, away) * smoothstep(1.0, 1.0 - edge * 0.3, away);
    float disc = step(away, 1.0 - edge) * (0.16 + 0.3 * step(away, _Fill));
    result = vec4(_Color.rgb, _Color.a * max(ring, disc));
}
#endif
