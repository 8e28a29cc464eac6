// Lighting and transforms for all scene shaders. The uniforms declared here are shared by all materials.

uniform vec3 _SunDirection; // toward the sun
uniform vec3 _SunColor;
uniform vec3 _SkyColor;
uniform vec3 _GroundColor;  // bounce light from the ground, for surfaces that face down
uniform vec3 _AmbientColor = vec3(1.0); // tints all light but the sun's

const float TAU = 6.2831853;

uniform int time; // in 1/65536 s; it overflows every 18 hours

// Returns how far a motion has come that repeats this often per second, from 0 to 1. It never jumps, because the product overflows as well.
float cycle(float perSecond)
{
    return fract(float(int(perSecond * 65536.0) * time) / 4294967296.0);
}

#ifdef VERTEX
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec2 vertexUv;
layout(location = 2) in vec3 vertexNormal;
layout(location = 3) in vec4 vertexColor;
layout(location = 4) in vec2 vertexUv2;
layout(location = 5) in vec4 placeX;
layout(location = 6) in vec4 placeY;
layout(location = 7) in vec4 placeZ;

uniform mat4 viewProjection;
uniform vec3 eye;

vec3 toWorld(vec3 point)
{
    vec4 p = vec4(point, 1.0);
    return vec3(dot(placeX, p), dot(placeY, p), dot(placeZ, p));
}

vec3 turned(vec3 direction)
{
    return normalize(vec3(dot(placeX.xyz, direction), dot(placeY.xyz, direction), dot(placeZ.xyz, direction)));
}

vec3 lightOn(vec3 normal)
{
    vec3 sky = mix(_GroundColor, _SkyColor, normal.y * 0.5 + 0.5) * _AmbientColor;
    return sky + _SunColor * max(dot(normal, _SunDirection), 0.0);
}

// Approximates pow(base, sharpness) at a tenth of the cost.
float sharpened(float base, float sharpness)
{
    float square = base * base;
    float fourth = square * square;
    return fourth / (sharpness * 0.5 * (1.0 - fourth) + fourth);
}

float shineOn(vec3 normal, vec3 toEye, float sharpness)
{
    return sharpened(max(dot(reflect(-_SunDirection, normal), toEye), 0.0), sharpness);
}

vec4 onScreen(vec3 world)
{
    return viewProjection * vec4(world, 1.0);
}

// Applies a depth bias: the vertex keeps its pixel, but moves the given distance toward the camera.
vec4 onScreenBefore(vec3 world, float units)
{
    vec3 way = eye - world;
    return viewProjection * vec4(world + way * (units / max(length(way), units * 2.0)), 1.0);
}

// Projects a ground decal with a depth bias, to avoid z-fighting.
vec4 onScreenAbove(vec3 world)
{
    return onScreenBefore(world, 0.1);
}
#endif
