using Vek.Core.Geometry;
using Vek.Engine.Objects;

namespace Grimtread.Client.Vehicles.Movement;

/// <summary>Turns the front wheels of a wheeled vehicle by how fast its hull turns.</summary>
public sealed class VehicleWheelsSteering : VehiclePart
{
    private const float LerpSpeed = 5f;

    public Transform[] Wheels = [];
    public float MaxAngle = 70f;

    /// <summary>Degrees of yaw in one frame at which the wheels reach <see cref="MaxAngle"/>.</summary>
    public float MaxDeltaAngle = 2f;

    private Vector2 _previousDirection;

    protected override void OnSetup() => _previousDirection = Behaviour.Direction2d;

    protected override void OnViewUpdate(float deltaTime)
    {
        var turn = Vector2.SignedAngle(_previousDirection, Behaviour.Direction2d);
        _previousDirection = Behaviour.Direction2d;
        var rotation = Quaternion.Euler(0f, -MaxAngle * Math.Clamp(turn / MaxDeltaAngle, -1f, 1f), 0f);
        foreach (var wheel in Wheels)
            wheel.LocalRotation = Quaternion.Lerp(wheel.LocalRotation, rotation, LerpSpeed * deltaTime);
    }
}
