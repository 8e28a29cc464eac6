/*
 * Follows the hero's vehicle through events and feeds its lag into a shared average from a timing
 * update. Both start in OnCreate, but the event subscription ends in OnStop and the sampling only
 * in OnDestroy.
 */
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Vehicles;
using Vek.Core.Collections;
using Vek.Core.Events;
using Vek.Core.Scheduling;
using Vek.Engine.Objects;

namespace Grimtread.Client.Battle.Lifecycle;

/// <summary>Samples the lag of the hero's vehicle every frame, for analytics.</summary>
public sealed class LagInfoController : ILifecycleListener
{
    private const int SampleCount = 30;

    private readonly EventObserver<HeroVehicleEvent> _heroObserver = new();
    private TimingUpdate? _update;
    private VehicleBehaviour? _heroVehicle;

    /// <summary>The newest lag samples in milliseconds, kept across battles.</summary>
    public static AverageStack AvgLag { get; } = new(SampleCount);

    public void OnCreate()
    {
        _heroObserver.Subscribe(OnHeroVehicle);
        _update = new TimingUpdate(Sample, instantStart: true);
    }

    public void OnStop() => _heroObserver.Unsubscribe();

    public void OnDestroy() => _update?.Stop();

    /// <summary>
    /// A status other than Created drops the vehicle, so sampling pauses until the next one is
    /// created.
    /// </summary>
    private void OnHeroVehicle(HeroVehicleEvent e) => _heroVehicle = e.Status == HeroVehicleEvent.StatusType.Created ? e.Vehicle : null;

    private void Sample(int deltaMs)
    {
        // The reference can outlive the vehicle, as no event clears it after OnStop.
        if (_heroVehicle.Exists())
            AvgLag.AddSample(_heroVehicle.Character.Lag);
    }
}
