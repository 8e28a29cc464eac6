/*
 * Listens for owner changes while enabled and passes on those whose sector id equals its own, so
 * subclasses only override OnCaptureStatusChanged.
 */
using Grimtread.Client.Battle.Events;
using Vek.Core.Events;
using Vek.Engine.Objects;

namespace Grimtread.Client.Battle.MapObjects.Sectors;

/// <summary>The base of map objects that react when their sector is captured.</summary>
public abstract class SectoredItemBehaviour : Component
{
    public int SectorId;

    private readonly EventObserver<ControlPointOwnerChangedEvent> _ownerObserver = new();

    protected virtual void OnCaptureStatusChanged(CaptureStatusType captureStatus, byte teamIndex)
    {
    }

    /// <summary>
    /// The subscription lasts only while the component is enabled, so a capture in between does not
    /// reach a disabled item.
    /// </summary>
    protected override void OnEnabled() => _ownerObserver.Subscribe(OnOwnerChanged);

    protected override void OnDisabled() => _ownerObserver.Unsubscribe();

    private void OnOwnerChanged(ControlPointOwnerChangedEvent e)
    {
        if (e.SectorId == SectorId)
            OnCaptureStatusChanged(e.CaptureStatus, e.TeamIndex);
    }
}
