namespace Vek.Engine.Drawing;

/// <summary>Vertex attribute locations; they must match content/shaders/scene.glsl.</summary>
internal static class VertexSlot
{
    public const uint Position = 0;
    public const uint Uv = 1;
    public const uint Normal = 2;
    public const uint Color = 3;
    public const uint Uv2 = 4;

    /// <summary>The first of the three rows of the instance's world matrix.</summary>
    public const uint InstanceMatrix = 5;
}
