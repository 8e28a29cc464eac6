/*
 * Lets a bot tree aim and fire a turret. StartAim turns the character's aim, while StartAttack
 * only requests a shot and ignores its target, so aiming has to come first.
 */
using Grimtread.Client.Vehicles.Deployables;
using Grimtread.Model.Rules;
using Vek.Core.Geometry;

namespace Grimtread.Client.Bots.Characters;

/// <summary>A turret placed by an ability.</summary>
public sealed class BotTurret : CharacterAdapter
{
    private readonly TurretBehaviour _turret;

    public BotTurret(TurretBehaviour turret) : base(turret)
    {
        _turret = turret;
        var model = GameConfigStorage.ConfigModel.AdvantageFactor;
        FullAdvantageFactor = model.TurretBase + GetOwnerVehicleLevel() * model.TurretLevelFactor;
    }

    public override float Range => _turret.Shooting.Range;

    public override void StartAim(Vector2 targetPosition)
    {
        var delta = targetPosition - Position;
        // A target at the turret's own position gives no direction, so the previous aim is kept.
        if (!delta.IsZero)
            Character.Aim = delta.Normalized;
    }

    public override void StartAttack(Vector2 targetPosition) => _turret.Shooting.Shot();
}
