using Vek.Core.Events;
using Vek.Engine.Objects;

namespace Grimtread.Client.Hud.Sectors;

/// <summary>Raised when a control point is captured; its letter then flies from the point to the sector strip.</summary>
public sealed class ControlSectorsCaptureEffectEvent(SceneObject source, int sectorId, byte teamIndex) : Event
{
    /// <summary>The scene object of the captured control point.</summary>
    public SceneObject Source => source;

    public int SectorId => sectorId;

    /// <summary>The capturing team.</summary>
    public byte TeamIndex => teamIndex;
}
