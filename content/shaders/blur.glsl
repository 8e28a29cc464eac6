// Averages a texture over four samples half a step away. Each pass at half the resolution widens the blur.

#ifdef VERTEX
layout(location = 0) in vec2 place;
out vec2 fragTexel;

void main()
{
    fragTexel = place * 0.5 + 0.5;
    gl_Position = vec4(place, 0.0, 1.0);
}
#else
in vec2 fragTexel;
uniform sampler2D picture;
uniform vec2 reach; // offset of the samples, in texture coordinates
out vec4 finalColor;

void main()
{
    vec3 sum = texture(picture, fragTexel + reach).rgb
        + texture(picture, fragTexel - reach).rgb
        + texture(picture, fragTexel + vec2(reach.x, -reach.y)).rgb
        + texture(picture, fragTexel + vec2(-reach.x, reach.y)).rgb;
    finalColor = vec4(sum * 0.25, 1.0);
}
#endif
