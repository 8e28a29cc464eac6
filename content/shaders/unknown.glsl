// The conspicuous fallback for a shader that is missing or does not compile.
#include "scene"

#ifdef VERTEX
void main()
{
    gl_Position = onScreenAbove(toWorld(vertexPosition));
}
#else
out vec4 result;

void main()
{
    result = vec4(1.0, 0.0, 0.8, 1.0);
}
#endif
