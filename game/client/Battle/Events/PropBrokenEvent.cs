using Grimtread.Client.Battle.MapObjects.Destroyables;
using Vek.Core.Events;
using Vek.Core.Geometry;

namespace Grimtread.Client.Battle.Events;

/// <summary>A prop of the map broke, or was touched, with a sound.</summary>
public sealed class PropBrokenEvent(Vector3 position, DestroyableBehaviour.AudioType audio) : Event
{
    public Vector3 Position => position;

    public DestroyableBehaviour.AudioType Audio => audio;
}
