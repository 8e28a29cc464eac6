// Uniforms that the battle sets for all materials.

uniform vec4 _HeroPosition = vec4(0.0, 0.0, 0.0, 0.0);  // position of the player's vehicle, and its view radius
uniform vec4 _DeathZoneData = vec4(0.0, 0.0, 0.0, 0.0); // centre x and z of the safe circle, its radius squared
#pragma switch DEATH_AREA_ENABLED

#if !defined(VERTEX) && defined(DEATH_AREA_ENABLED)
vec3 inDeathArea(vec3 color, vec2 place)
{
    vec2 way = place - _DeathZoneData.xy;
    float outside = clamp((dot(way, way) - _DeathZoneData.z) / max(_DeathZoneData.z, 1.0) * 24.0, 0.0, 1.0);
    return mix(color, vec3(dot(color, vec3(0.34))) * vec3(0.95, 0.38, 0.34), outside * 0.75);
}
#endif
