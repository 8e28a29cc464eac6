using Vek.Core.Geometry;

namespace Grimtread.Client.Vehicles.Aiming;

/// <summary>An aim input that never aims.</summary>
public sealed class EmptyAimInput : IVehicleAimInput
{
    public bool IsAiming => false;

    public Vector2 Direction => Vector2.Up;

    public float Amplitude => 0f;

    public void OnUpdate()
    {
    }
}
