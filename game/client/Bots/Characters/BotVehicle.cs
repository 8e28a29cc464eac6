using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Vehicles;
using Grimtread.Client.Vehicles.Aiming;
using Grimtread.Client.Vehicles.Shooting;
using Grimtread.Model;
using Vek.Core.Geometry;

namespace Grimtread.Client.Bots.Characters;

/// <summary>Writes a bot's commands into the same move, aim and shooting inputs that a player's controls use.</summary>
public class BotVehicle : CharacterAdapter
{
    public BotVehicle(VehicleBehaviour vehicle) : base(vehicle)
    {
        Vehicle = vehicle;
        var config = vehicle.VehicleConfig;
        FullAdvantageFactor = config.AdvantageFactor + config.AdvantageFactorByLevel * vehicle.VehicleSlot.Level;
    }

    public VehicleBehaviour Vehicle { get; }

    public bool IsMoving => Vehicle.IsMoving;

    public override float AmmoRatio => (float)Vehicle.Shooting.LoadedAmmoCount / Vehicle.Shooting.MaxAmmoCount;

    public override Vector2 InstantVelocity => Vehicle.Movement.InstantVelocity;

    public override float Range => Vehicle.Aiming.MaxRange;

    public override int ResourcesInside => BattleLifecycle.Instance is { GameMode: GameMode.ResourceHunting } battle
        ? battle.RoundScoreController.GetCharacterScore(CharacterId)
        : 0;

    public override void Move(Vector2 moveVector) => Steer(Vehicle.Movement.BotMoveInputResolver, moveVector);

    public override void StartAim(Vector2 targetPosition)
    {
        if (Vehicle.Aiming.AimInput is not BotAimInput input)
            return;

        var delta = targetPosition - Position;
        input.IsAiming = true;
        input.Direction = delta.Normalized;
        input.Amplitude = MathF.Min(1, delta.Length / Range);
    }

    public override void StopAim() => (Vehicle.Aiming.AimInput as BotAimInput)?.IsAiming = false;

    public override void StartAttack(Vector2 targetPosition)
    {
        StartAim(targetPosition);
        (Vehicle.Shooting.ShootingInput as BotShootingInput)?.IsShooting = true;
    }

    public override void StopAttack() => (Vehicle.Shooting.ShootingInput as BotShootingInput)?.IsShooting = false;
}
