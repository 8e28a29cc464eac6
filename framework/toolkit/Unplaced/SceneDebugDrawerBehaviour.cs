using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Simulation.Unplaced;

namespace Vek.Toolkit.Unplaced;

/// <summary>Shows the simulation's debug drawing in the scene while enabled.</summary>
public sealed class SceneDebugDrawerBehaviour : Component
{
    protected override void OnEnabled()
    {
        DebugDraw.IsEnabled = true;
        DebugDrawer.Register(new SceneDebugDrawer());
    }

    protected override void OnDisabled()
    {
        DebugDrawer.Register(null);
        DebugDraw.IsEnabled = false;
    }
}
