using Vek.Core.Events;

namespace Grimtread.Client.Battle.Events;

/// <summary>A sector changed hands, as seen from the local player's team.</summary>
public sealed class ControlPointOwnerChangedEvent(int sectorId, byte teamIndex, CaptureStatusType captureStatus) : Event
{
    public int SectorId => sectorId;

    public byte TeamIndex => teamIndex;

    public CaptureStatusType CaptureStatus => captureStatus;
}
