// Uniforms that the battle sets for all materials.

uniform vec4 _HeroPosition = vec4(0.0, 0.0, 0.0, 0.0);  // position of the player's vehicle, and its view radius
uniform vec4 _DeathZoneData = vec4(0.0, 0.0, 0.0, 0.0); // centre x and z of the safe circle, its radius squared
#pragma switch DEATH_AREA_ENABLED

#if !defined(VERTEX) && defined(DEATH_AREA_ENABLED)
uniform float time;

vec3 inDeathArea(vec3 color, vec2 place)
{
    vec2 way = place - _DeathZoneData.xy;
    float outside = clamp((dot(way, way) - _DeathZoneData.z) / max(_DeathZoneData.z, 1.0) * 24.0, 0.0, 1.0);
    if (outside == 0.0)
        return color;

    // Scorched ground with glowing veins that wander.
    vec2 at = place * 0.95;
    float vein = abs(sin(at.x + 1.6 * sin(at.y * 0.7 + time * 0.4)) + sin(at.y * 1.3 - 1.4 * sin(at.x * 0.9 - time * 0.3)));
    vec3 burnt = vec3(dot(color, vec3(0.34))) * vec3(0.85, 0.34, 0.28);
    vec3 glow = vec3(0.6, 0.2, 0.04) * clamp(1.0 - vein * 5.0, 0.0, 1.0);
    return mix(color, burnt + glow, outside * 0.8);
}
#endif
