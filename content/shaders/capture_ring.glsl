// The ring around a control point, filled clockwise from its far end. The quad's coordinates run from -1 to 1.
#include "scene"
#pragma queue 2500
#pragma blend alpha
#pragma depth read
#pragma two_sided

uniform vec4 _FillColor = vec4(1.0);
uniform vec4 _BackgroundColor = vec4(1.0, 1.0, 1.0, 0.3);
uniform float _FillRatio = 0.0;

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
    float turn = atan(-place.x, -place.y) / 6.2831853 + 0.5;
    vec4 color = mix(_BackgroundColor, _FillColor, step(turn, _FillRatio));
    float ring = smoothstep(0.84, 0.86, away) * smoothstep(1.0, 0.98, away);
    float inside = step(away, 0.85) * 0.14;
    result = vec4(color.rgb, color.a * max(ring, inside));
}
#endif
