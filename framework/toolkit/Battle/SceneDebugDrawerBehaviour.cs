using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Simulation.Debugging;

namespace Vek.Toolkit.Battle;

/// <summary>While it is on, what the simulation draws for developers is seen in the scene.</summary>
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
