using Grimtread.Client.Battle.Events;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Toolkit.Scenes;

namespace Grimtread.Client.Vehicles.Audio;

/// <summary>Keeps the battle's audio listener on the hero's vehicle, or at its default position while there is none.</summary>
public sealed class AudioBehaviour : SceneSingleton<AudioBehaviour>
{
    public Vector3 DefaultLocalPosition;

    private readonly EventObserver<HeroVehicleEvent> _heroObserver = new();
    private VehicleBehaviour? _vehicle;

    protected override void OnCreated() => _heroObserver.Subscribe(OnHeroVehicle);

    protected override void OnDestroyed() => _heroObserver.Unsubscribe();

    protected override void OnLateUpdate()
    {
        if (_vehicle.Exists())
            Transform.Position = _vehicle.Transform.Position;
        else
            Transform.LocalPosition = DefaultLocalPosition;
    }

    private void OnHeroVehicle(HeroVehicleEvent e) => _vehicle = e.Status == HeroVehicleEvent.StatusType.Created ? e.Vehicle : null;
}
