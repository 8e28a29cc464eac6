// The UI shader. Vertex colours and the atlas's glyphs and sprites use premultiplied alpha.

uniform float _Highlight = 0.0; // stored by materials, but passed per vertex so that all quads stay in one batch

#ifdef VERTEX
layout(location = 0) in vec2 place;
layout(location = 1) in vec2 texel;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 light;
uniform vec2 screen;
out vec2 fragTexel;
out vec4 fragColor;
out vec3 fragLight;

void main()
{
    fragTexel = texel;
    fragColor = color;
    fragLight = light.rgb * color.a;
    gl_Position = vec4(place / screen * 2.0 - 1.0, 0.0, 1.0);
}
#else
in vec2 fragTexel;
in vec4 fragColor;
in vec3 fragLight;
uniform sampler2D picture;
uniform float isStraight; // 1 for a texture without premultiplied alpha
out vec4 finalColor;

void main()
{
    vec4 sampled = texture(picture, fragTexel);
    sampled.rgb *= mix(1.0, sampled.a, isStraight);
    finalColor = sampled * fragColor + vec4(fragLight * sampled.a, 0.0);
}
#endif
