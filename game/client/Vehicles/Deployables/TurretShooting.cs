using Grimtread.Model.Abilities;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Owners;
using Vek.Engine.Hosting;
using Vek.Simulation.Client;

namespace Grimtread.Client.Vehicles.Deployables;

/// <summary>Fires a turret for the bot logic of its owner's client.</summary>
public sealed class TurretShooting : TurretPart
{
    // The bot logic keeps the fire rate on its own clock, and a shot that comes a frame early must not be dropped.
    private const float FireRateTolerance = 0.8f;

    private double _nextShotTime;

    public float Range => Config.BulletRange;

    private static AbilityTurretConfig Config => BattleConfigs.Ability<AbilityTurretConfig>(AbilityConfig.Identifier.Turret);

    /// <summary>Fires along the character's aim. Does nothing before the landing or faster than the turret's fire rate.</summary>
    public void Shot()
    {
        if (!Behaviour.IsValid || Character.Aim.IsZero || FrameTime.Elapsed < _nextShotTime)
            return;

        _nextShotTime = FrameTime.Elapsed + Config.FireRate * FireRateTolerance;
        var configId = OrvaneConfigurator.GetSecondaryAmmoConfigId(Behaviour.Owner!.GetUserId(), AbilityConfig.Identifier.Turret);
        var direction = Character.Aim.Normalized;
        var orvane = OrvaneEngine.Instance;
        orvane.InstantiateAmmo(Character, orvane.GetAmmoConfig(configId), direction, Character.Position + direction * Range, null, null, 0);
    }
}
