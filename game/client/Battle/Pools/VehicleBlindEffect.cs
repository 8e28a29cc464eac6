using Grimtread.Client.Vehicles;
using Vek.Core.Pools;
using Vek.Engine.Objects;

namespace Grimtread.Client.Battle.Pools;

/// <summary>Follows a vehicle for as long as it is blinded.</summary>
public sealed class VehicleBlindEffect : Component, IPoolable
{
    public SceneObject EffectContainer = null!;

    private VehicleBehaviour? _vehicle;

    /// <summary>The factory that the effect came from and returns to.</summary>
    public EffectFactory Factory { get; internal set; } = null!;

    public void Setup(VehicleBehaviour vehicle)
    {
        _vehicle = vehicle;
        EffectContainer.SetActive(true);
    }

    public void Stop()
    {
        _vehicle = null;
        Factory.Destroy(this);
    }

    void IPoolable.Enable()
    {
    }

    void IPoolable.Disable()
    {
    }

    void IPoolable.Destroy()
    {
    }

    protected override void OnCreated() => EffectContainer.SetActive(false);

    protected override void OnLateUpdate()
    {
        // A dead vehicle's view stays marked as blinded until it is reused.
        if (_vehicle.Exists() && _vehicle is { IsAlive: true, IsBlinded: true })
            Transform.Position = _vehicle.Transform.Position;
        else
            Stop();
    }
}
