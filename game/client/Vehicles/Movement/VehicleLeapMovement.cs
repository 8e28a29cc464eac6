/*
 * Moves the vehicle's transform directly along a timed arc, with collisions off from Activate
 * until Deactivate. VehicleMovement activates it when the behaviour starts leaping and then calls
 * Simulate on each physics step, which ends the leap itself once the landing time has passed.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Characters;
using Vek.Core.Geometry;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Movement;

/// <summary>Flies a vehicle on an arc to the landing point that the server chose. Runs for local and remote vehicles alike.</summary>
public sealed class VehicleLeapMovement(VehicleBehaviour vehicle)
{
    private const float MaxArcHeight = 10f;

    private Vector3 _startPosition;
    private Vector3 _landingPosition;
    private float _peakHeight;
    private float _timer;
    private float _landingTime;

    public bool IsActive { get; private set; }

    public bool IsLeaping => IsActive || vehicle.Character.IsLeapActive();

    public void Activate(Vector2 position, AbilityLeapConfig config)
    {
        if (IsActive)
            return;

        IsActive = true;
        vehicle.Control.DisableCollisions();
        // The transform is set by hand from here on, so leftover velocity must not move the body
        // as well.
        vehicle.Control.PhysicsBody.Velocity = Vector3.Zero;
        (_startPosition, _landingPosition, _timer) = (vehicle.Transform.Position, position.ToVector3(), 0f);
        var distance = Vector3.Distance(_startPosition, _landingPosition);
        _landingTime = distance / config.Speed;
        // Longer leaps rise higher: from height 0, half the maximum range peaks at 5 and the full
        // range at 10.
        _peakHeight = MathOperations.Lerp(_startPosition.y, MaxArcHeight, distance / config.MaxRange);
        vehicle.Movement.InstantRotate(position - vehicle.Position2d);
    }

    public void Simulate(float deltaTime)
    {
        _timer += deltaTime;
        // A leap of zero length has a landing time of 0, so its first step of positive length
        // lands without reaching the division.
        if (_timer <= _landingTime)
        {
            var progress = _timer / _landingTime;
            var position = Vector3.Lerp(_startPosition, _landingPosition, progress);
            position.y = GrenadeBehaviour.GetArcHeight(progress, _startPosition.y, _peakHeight);
            vehicle.Transform.Position = position;
            return;
        }

        vehicle.Transform.Position = _landingPosition;
        Deactivate();
        vehicle.Battle.EffectFactory.SpawnVehicleLanding(_landingPosition);
    }

    public void Deactivate()
    {
        IsActive = false;
        vehicle.Control.EnableCollisions();
    }
}
