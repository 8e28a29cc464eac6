using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Toolkit.Battle;

namespace Grimtread.Tools.Authoring.Markers;

public sealed class WaypointObject : Component
{
    public Vector2 Position2d => Transform.Position.ToVector2();
}
