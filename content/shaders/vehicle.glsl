// Hulls and turrets, containers and radars. Vertex alpha is the mask for the vehicle's skin.
#include "scene"
#pragma queue 3100
#pragma opacity _Transparency

uniform sampler2D _MainTex;                // the skin
uniform vec4 _Color = vec4(1.0);
uniform vec4 _SideColor = vec4(0.0);       // the colour of a hit vehicle's glow, also painted over the skin; alpha is how much paint
uniform float _SideWidth = 100.0;          // half the width of the strip along the middle that gets the paint
uniform float _Transparency = 1.0;         // 1 is opaque
uniform float _BounceDataX = 0.0;          // sine of the lean to the rear, then of the lean to the left
uniform float _BounceDataY = 1.0;
uniform float _BounceDataZ = 0.0;
uniform float _BounceDataW = 1.0;
uniform float _ColorAffect = 1.0;          // how much leaning changes the light
uniform float JUMP = 0.0;                  // a vehicle's flash when it is hit: swells and glows in the colour of its side
uniform float HIT = 0.0;                   // the same for containers, in the tint's colour
uniform float JELLY = 0.0;                 // swells more at the top, like something that is fixed to the ground
uniform float _JumpAmplitude = 0.0;
uniform float _TintModifier = 1.0;
uniform vec4 _TintColor = vec4(1.0);
uniform vec4 _RimColor = vec4(0.0);
uniform float _RimPower = 3.0;

#ifdef VERTEX
out vec4 color;
out vec3 shine;
out vec2 uv;
out float across;

void main()
{
    float flashing = max(JUMP, HIT);
    float swell = _JumpAmplitude * flashing * mix(1.0, clamp(vertexPosition.y, 0.0, 1.5), JELLY);
    vec3 point = vertexPosition + vertexNormal * swell;
    float height = point.y;
    point.y += dot(point.zx, vec2(_BounceDataX, _BounceDataZ));
    point.zx += height * vec2(-_BounceDataX, -_BounceDataZ);

    vec3 world = toWorld(point);
    vec3 normal = turned(vertexNormal + vec3(-_BounceDataZ, 0.0, -_BounceDataX) * _ColorAffect);
    vec3 toEye = normalize(eye - world);
    float rim = sharpened(1.0 - max(dot(normal, toEye), 0.0), _RimPower);

    // Fittings without a skin keep their colour, unless it is a red or blue that could pass for the other side's.
    vec3 base = vertexColor.rgb;
    vec2 rival = _SideColor.b > _SideColor.r ? base.rg : base.br;
    if (rival.y < rival.x * 0.45)
    {
        vec3 muted = dot(base, vec3(0.35, 0.5, 0.15)) * mix(vec3(1.0), _SideColor.rgb, 0.6);
        base = mix(base, muted, _SideColor.a * (1.0 - vertexColor.a));
    }

    float glow = (_TintModifier - 1.0) * JUMP;
    vec3 flash = mix(vec3(1.0), _TintColor.rgb * _TintModifier, HIT) + (0.05 + 0.13 * _SideColor.rgb) * glow;

    color = vec4(base * _Color.rgb * lightOn(normal) * flash, vertexColor.a);
    shine = vec3(0.13 * shineOn(normal, toEye, 14.0)) + _RimColor.rgb * _RimColor.a * rim + 0.08 * glow * _SideColor.rgb;
    uv = vertexUv;
    across = vertexPosition.x; // signed, since a face can span the middle
    gl_Position = onScreen(world);
}
#else
in vec4 color;
in vec3 shine;
in vec2 uv;
in float across;
out vec4 result;

void main()
{
    float side = _SideColor.a * clamp((_SideWidth - abs(across)) * 30.0, 0.0, 1.0); // a soft edge, since a hard one flickers in motion
    vec3 paint = mix(texture(_MainTex, uv).rgb, _SideColor.rgb, side);
    vec3 skin = mix(vec3(1.0), paint, color.a);
    result = vec4(color.rgb * skin + shine, _Transparency);
}
#endif
