// Post-process antialiasing: blends along edges where the brightness jumps. Drawn over the finished scene, before the UI.

#ifdef VERTEX
layout(location = 0) in vec3 vertexPosition;

void main()
{
    gl_Position = vec4(vertexPosition, 1.0);
}
#else
uniform sampler2D scene;
out vec4 result;

const vec3 Brightness = vec3(0.3, 0.59, 0.11);

float brightnessAt(ivec2 pixel)
{
    return dot(texelFetch(scene, pixel, 0).rgb, Brightness);
}

void main()
{
    ivec2 pixel = ivec2(gl_FragCoord.xy);
    vec3 own = texelFetch(scene, pixel, 0).rgb;
    float here = dot(own, Brightness);
    float upLeft = brightnessAt(pixel + ivec2(-1, 1));
    float upRight = brightnessAt(pixel + ivec2(1, 1));
    float downLeft = brightnessAt(pixel + ivec2(-1, -1));
    float downRight = brightnessAt(pixel + ivec2(1, -1));

    float least = min(here, min(min(upLeft, upRight), min(downLeft, downRight)));
    float most = max(here, max(max(upLeft, upRight), max(downLeft, downRight)));
    vec2 along = vec2(downLeft + downRight - upLeft - upRight, upLeft + downLeft - upRight - downRight);
    along /= min(abs(along.x), abs(along.y)) + 0.03 + 0.03 * (upLeft + upRight + downLeft + downRight);

    // Blends with the two neighbours that lie most nearly along the edge; a bilinear look-up between them would cost three times as much.
    bool isFlat = abs(along.x) > abs(along.y);
    ivec2 next = isFlat ? ivec2(1, 0) : ivec2(0, 1);
    vec3 beside = 0.5 * (texelFetch(scene, pixel + next, 0).rgb + texelFetch(scene, pixel - next, 0).rgb);
    float share = min(abs(isFlat ? along.x : along.y) / 6.0, 0.67);
    result = vec4(mix(own, beside, most - least > 0.06 ? share : 0.0), 1.0);
}
#endif
