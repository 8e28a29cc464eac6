using Vek.Simulation.Client;
using Vek.Simulation.Messages;

namespace Grimtread.Client.Vehicles.Deployables;

/// <summary>Reports the pose and aim of a turret that belongs to the hero or to one of this client's bots.</summary>
public sealed class TurretControl : TurretPart
{
    private readonly CharacterMovementData _movementData = new();

    protected override void OnViewUpdate(float deltaTime)
    {
        if (!IsDrivenLocally)
            return;

        _movementData.Position.Value = Character.Position = Behaviour.Position2d;
        _movementData.Direction.Value = Character.Direction = Behaviour.Direction2d;
        _movementData.Aim.Value = Character.Aim;
        _movementData.IsAiming = Character.IsAiming;
        OrvaneEngine.Instance.SendCharacterMovement(Character.CharacterId, _movementData, instantly: false);
    }
}
