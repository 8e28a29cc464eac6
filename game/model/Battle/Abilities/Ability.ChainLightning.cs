/*
 * Fires one bolt per activation and steers that same ammo object from victim to victim instead of
 * creating a new shot for each jump. OnActivate shoots, remembers the bolt with its bullet
 * control, and deactivates at once. The rest happens in OnHit, which slows the victim and then
 * either ends the bolt or has FindNextTarget choose an enemy for JumpTo. The fields describe the
 * latest bolt only, so a new activation takes over the jump count and leaves older bolts without
 * further jumps.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Damage;
using Vek.Simulation.World;

namespace Grimtread.Model.Battle.Abilities;

public static partial class Ability
{
    /// <summary>A bolt that jumps from each victim to the nearest enemy in sight.</summary>
    public sealed class ChainLightning(AbilitySystem system, BattleInfoSystem.PlayerInfo player, AbilityChainLightningConfig config)
        : Base(system, player, config)
    {
        private readonly AbilityChainLightningConfig _config = config;
        private Ammo? _chainLightning;
        private BulletControl? _chainLightningControl;
        /// <summary>
        /// Counts jumps, not victims. With MaxTargets at 3, the hits at counts 0, 1 and 2 may each
        /// start a jump, and the fourth hit ends the bolt.
        /// </summary>
        private int _currentTargets;

        protected override void OnActivate(Vehicle vehicle, Vector2 aim)
        {
            _currentTargets = 0;
            _chainLightning = OnShoot(GetFarthestPoint(vehicle), CurrentAbilityAmmoConfig);
            // The result is null both when no control holds this ammo and when the control is of
            // another type. The bolt can still jump then, but JumpTo skips the control's part.
            _chainLightningControl = World.AmmoSystem.Controls.LastOrDefault(control => control.Ammo == _chainLightning) as BulletControl;
            if (_chainLightningControl == null)
                Log.Error("ERROR: chain lightning ammo control is null!");

            OnDeactivate();
        }

        protected override void OnHit(Character victim, Ammo ammo)
        {
            if (!HasVehicle)
                return;

            // Stands before the check for the latest bolt, so hits by older bolts slow too. A zero
            // in either setting turns the slowdown off.
            if (_config is { SlowdownDuration: > 0, SlowdownFactor: > 0 })
                victim.SetChainLightningSlowDown(_config.SlowdownDuration, _config.SlowdownFactor);

            if (ammo != _chainLightning) // only the latest bolt jumps
                return;

            // When the limit isn't reached but no target is found, the bolt is left as it is,
            // neither ended nor redirected.
            if (_currentTargets >= _config.MaxTargets)
                ammo.IsAlive = false;
            else if (FindNextTarget(victim) is { } target)
                JumpTo(target, victim);
        }

        /// <summary>Returns the visible enemy nearest to the bolt, or null. On a tie the later one in the world's list wins.</summary>
        private Character? FindNextTarget(Character victim)
        {
            var position = _chainLightning!.Position;
            // Starts as the range limit and shrinks to the best distance so far, so one comparison
            // serves both purposes.
            var nearest = _config.NextTargetMaxDistance;
            Character? target = null;
            foreach (var character in World.CharacterSystem.Characters)
            {
                if (!DamageSystem.IsEnemy(TeamIndex, character) || character == victim)
                    continue;

                var distance = Vector2.Distance(position, character.Position);
                // The ray is cast only for a character that would win on distance. With a limit of
                // 10 and visible enemies at 8, 5 and 9, the last one costs no ray cast. A nearer
                // enemy behind an obstacle leaves the best distance unchanged.
                if (distance <= nearest && IsInSight(position, character.Position))
                    (target, nearest) = (character, distance);
            }

            return target;
        }

        private bool IsInSight(Vector2 from, Vector2 to)
        {
            // Stays true when the ray meets no obstacle at all.
            var isInSight = true;
            World.FixtureSystem.RayCast(from, to, Fixture.Type.Obstacle, (fixture, _) =>
            {
                // Each obstacle overwrites the result, so the cast must stop at the first one that
                // blocks. Otherwise a passable obstacle behind it would set the result back to
                // true.
                isInSight = AmmoMovement.CanPassThrough(fixture, TeamIndex);
                return isInSight ? FixtureSystem.Result.Continue : FixtureSystem.Result.Stop;
            });
            return isInSight;
        }

        /// <summary>Redirects the bolt from its current position. It can hit every earlier victim again, except the last one.</summary>
        private void JumpTo(Character target, Character victim)
        {
            var bolt = _chainLightning!;
            // Raised before the damage step below, which therefore spares the first jump. With a
            // configured damage of 100 and a reduction of 0.2, the first jump takes nothing off,
            // and each later one takes 20 while the bolt has that much left.
            _currentTargets++;
            bolt.StartPosition = bolt.Position;
            bolt.FinishPosition = target.Position;
            bolt.Velocity = (target.Position - bolt.Position).Normalized * bolt.AmmoConfig.Speed;
            bolt.CreationTimestamp = TimeInfo.GlobalTimestamp;
            if (_chainLightningControl is { } control)
            {
                // The control has its own start, finish and victim list, which must follow the
                // bolt's new path.
                control.StartPosition = bolt.StartPosition;
                control.FinishPosition = bolt.FinishPosition;
                control.Victims.Clear();
                control.Victims.Add(victim.CharacterId);
            }

            // Clamped at 0: negative damage would heal.
            if (_currentTargets > 1)
                bolt.DamageAdder -= Math.Min((int)(_config.DamageReduction * bolt.AmmoConfig.Damage), bolt.Damage);
        }
    }
}
