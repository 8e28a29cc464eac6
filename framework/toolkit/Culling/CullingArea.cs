using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Simulation.Navigation;

namespace Vek.Toolkit.Culling;

/// <summary>A grid over the map whose sectors list the scenery in them.</summary>
public sealed class CullingArea : Area<CullingSector>;

public sealed class CullingSector : Sector
{
    public List<CullingTarget> CullingTargets { get; } = [];

    /// <summary>A scenery renderer, enabled while any of its sectors is visible.</summary>
    public sealed class CullingTarget(Renderer renderer)
    {
        private int _renderCounter;

        public Renderer Renderer => renderer;

        /// <summary>The number of visible sectors that contain this renderer.</summary>
        public int RenderCounter
        {
            get => _renderCounter;
            set
            {
                _renderCounter = Math.Max(0, value);
                if (renderer.Exists())
                    renderer.IsEnabled = _renderCounter > 0;
            }
        }
    }
}
