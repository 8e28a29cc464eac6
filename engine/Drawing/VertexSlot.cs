namespace Vek.Engine.Drawing;

/// <summary>Where the vertex stage finds its inputs; content/shaders/scene.glsl names the same numbers.</summary>
internal static class VertexSlot
{
    public const uint Position = 0;
    public const uint Uv = 1;
    public const uint Normal = 2;
    public const uint Color = 3;
    public const uint Uv2 = 4;

    /// <summary>The first of three rows that place an instance in the world.</summary>
    public const uint InstanceMatrix = 5;
}
