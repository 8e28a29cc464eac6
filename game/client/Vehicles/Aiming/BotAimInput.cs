using Vek.Core.Geometry;

namespace Grimtread.Client.Vehicles.Aiming;

/// <summary>An aim input that the bot logic writes.</summary>
public sealed class BotAimInput : IVehicleAimInput
{
    public bool IsAiming { get; set; }

    public Vector2 Direction { get; set; }

    public float Amplitude { get; set; }

    public void OnUpdate()
    {
    }
}
