using Vek.Core.Events;
using Vek.Core.Logging;
using Vek.Engine.Objects;

namespace Grimtread.Client.Hud.Sectors;

/// <summary>Launches a flying letter from its pool for every captured sector.</summary>
public sealed class ControlSectorsCaptureEffectContainer : Component
{
    public required ControlSectorsPointContainer Points;
    public required ControlSectorsCaptureEffect[] Effects;

    private readonly EventObserver<ControlSectorsCaptureEffectEvent> _captureObserver = new();

    protected override void OnEnabled() => _captureObserver.Subscribe(OnCapture);

    protected override void OnDisabled() => _captureObserver.Unsubscribe();

    private void OnCapture(ControlSectorsCaptureEffectEvent e)
    {
        if (Array.Find(Effects, static effect => !effect.IsFlying) is not { } free)
            Log.Info("wait");
        else if (Points.GetPointWidget(e.SectorId) is { } target)
            free.Animate(e.Source, target, e.TeamIndex);
    }
}
