using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Simulation.Client;
using Vek.Simulation.Messages;

namespace Grimtread.Client.Vehicles.Deployables;

/// <summary>
/// Reports the movement of a tracked mine that this client drives, and slides a remote one toward its simulated position.
/// </summary>
public sealed class TrackedMineControl : TrackedMinePart
{
    private const float SnapDistanceSquared = 0.01f;
    private const float PositionLerpSpeed = 3f;
    private const float RotationLerpSpeed = 14f;

    private readonly CharacterMovementData _movementData = new();

    protected override void OnViewUpdate(float deltaTime)
    {
        if (IsDrivenLocally)
            Report();
        else
            Predict(deltaTime);
    }

    private void Report()
    {
        _movementData.Position.Value = Character.Position = Behaviour.Position2d;
        _movementData.Direction.Value = Character.Direction = Behaviour.Direction2d;
        _movementData.MoveInput.Value = Behaviour.Movement.MoveInput.Normalized;
        OrvaneEngine.Instance.SendCharacterMovement(Character.CharacterId, _movementData, false);
    }

    private void Predict(float deltaTime)
    {
        var offset = Character.Position - Behaviour.Position2d;
        var hasArrived = offset.SqrLength <= SnapDistanceSquared;
        Behaviour.Position2d += offset * (hasArrived ? 1f : MathF.Min(1f, PositionLerpSpeed * deltaTime));
        var facing = hasArrived ? Character.Direction : offset;
        Transform.Rotation = Quaternion.Lerp(Transform.Rotation, facing.ToRotation(), RotationLerpSpeed * deltaTime);
    }
}
