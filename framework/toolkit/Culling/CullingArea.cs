using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Simulation.Navigation;

namespace Vek.Toolkit.Culling;

/// <summary>The ground of a map in cells that know what stands there.</summary>
public sealed class CullingArea : Area<CullingSector>;

public sealed class CullingSector : Sector
{
    public List<CullingTarget> CullingTargets { get; } = [];

    /// <summary>One part of the scenery. It is drawn as long as any of its sectors is in view.</summary>
    public sealed class CullingTarget(Renderer renderer)
    {
        private int _renderCounter;

        public Renderer Renderer => renderer;

        /// <summary>How many of its sectors are in view.</summary>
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
