// Uniforms that the battle sets for all materials.

uniform vec4 _HeroPosition = vec4(0.0, 0.0, 0.0, 0.0);  // position of the player's vehicle, and its view radius
uniform vec4 _DeathZoneData = vec4(0.0, 0.0, 0.0, 0.0); // centre x and z of the safe circle, its radius squared
#pragma switch DEATH_AREA_ENABLED

#if !defined(VERTEX) && defined(DEATH_AREA_ENABLED)
// Approximates sines of period 1. Real ones are slow without a graphics card.
vec2 waves(vec2 at)
{
    vec2 slope = abs(fract(at) * 4.0 - 2.0) - 1.0;
    return slope * (1.5 - 0.5 * slope * slope);
}

vec3 inDeathArea(vec3 color, vec2 place)
{
    vec2 way = place - _DeathZoneData.xy;
    float outside = clamp((dot(way, way) - _DeathZoneData.z) / max(_DeathZoneData.z, 1.0) * 24.0, 0.0, 1.0);
    if (outside == 0.0)
        return color;

    // Scorched ground with glowing veins that wander.
    vec2 bend = waves(place.yx * vec2(0.106, 0.136) + vec2(cycle(0.064), -cycle(0.048))) * vec2(0.25, -0.22);
    vec2 net = waves(place * vec2(0.151, 0.197) + bend);
    float vein = clamp(1.0 - abs(net.x + net.y) * 5.0, 0.0, 1.0);
    vec3 burnt = vec3(dot(color, vec3(0.34))) * vec3(0.85, 0.34, 0.28);
    return mix(color, burnt + vein * vec3(0.6, 0.2, 0.04), outside * 0.8);
}
#endif
