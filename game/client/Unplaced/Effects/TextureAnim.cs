using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Grimtread.Client.Unplaced.Effects;

/// <summary>Scrolls the main texture of the renderer on its object.</summary>
public sealed class TextureAnim : Component
{
    /// <summary>The horizontal speed, in texture widths per second.</summary>
    public float ScrollX { get; set; } = 0.5f;

    /// <summary>The vertical speed, in texture heights per second.</summary>
    public float ScrollY { get; set; } = 0.5f;

    protected override void OnUpdate() =>
        Get<Renderer>()?.Material?.MainTextureOffset = new Vector2(FrameTime.Cycle(ScrollX), FrameTime.Cycle(ScrollY));
}
