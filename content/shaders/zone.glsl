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
uniform float _Rim = 0.0;  // twice the width of the dark lines around the edge and the filling, which also show without the zone's colour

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
    float size = max(_scale.x, 1.0);
    float edge = _Edge / size;
    float blur = 0.09 / size;
    float ring = smoothstep(1.0 - edge - blur, 1.0 - edge, away) * (1.0 - smoothstep(1.0 - blur, 1.0, away));
    float rim = smoothstep(0.0, blur, away - 1.0 + _Rim / size);
    float inside = step(away, 1.0 - edge);
    float line = 0.5 * _Rim / size;
    float front = inside * (1.0 - smoothstep(line - blur, line, abs(_Fill - away - line))); // a dark line where the filling ends
    float disc = inside * max(0.16 + 0.3 * step(away, _Fill), 0.9 * front);
    result = vec4(_Color.rgb * (1.0 - 0.75 * max(rim, front)), _Color.a * max(ring, disc));
}
#endif
