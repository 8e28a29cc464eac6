using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;

namespace Grimtread.Model.Battle.Abilities;

public static partial class Ability
{
    /// <summary>Fires a series of piercing shots in one direction, from wherever the vehicle is at each shot.</summary>
    public sealed class PiercingStrike(AbilitySystem system, BattleInfoSystem.PlayerInfo player, AbilityPiercingStrikeConfig config)
        : Volley(system, player, config, config.FireRate)
    {
        protected override int ShotCount { get; } = config.BulletCount;

        protected override void Shoot(Vehicle vehicle, byte shotIndex) =>
            OnShoot(GetFarthestPoint(vehicle), CurrentAbilityAmmoConfig, shotIndex: shotIndex);
    }
}
