using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Vek.Core.Geometry;
using Vek.Simulation.Characters;
using Vek.Simulation.World;

namespace Grimtread.Model.Battle.Abilities;

public static partial class Ability
{
    /// <summary>
    /// An ability that spawns characters, such as turrets, which the owner's client drives or aims. It stays active while any of them is
    /// alive.
    /// </summary>
    public abstract class Deployment(AbilitySystem system, BattleInfoSystem.PlayerInfo player, AbilityConfig config)
        : Base(system, player, config)
    {
        private const long ImmortalMilliseconds = 1000;

        private readonly List<Character> _characters = []; // the oldest first

        /// <summary>Handles the destruction of a character. Does nothing once the ability's own vehicle has been destroyed.</summary>
        [CharacterDestroyedHandler]
        public void OnCharacterDestroyed(Character character)
        {
            if (!Active || !_characters.Remove(character))
                return;

            OnDestroyed(character);
            if (_characters.Count == 0)
                OnDeactivate();
        }

        /// <param name="radius">The clearance that the character needs.</param>
        /// <param name="maxObjects">
        /// The limit, including the new one. The oldest are removed, without a call of <see cref="OnDestroyed"/>.
        /// </param>
        protected void Deploy(Vehicle vehicle, Vector2 aim, float radius, int health, int maxObjects)
        {
            while (_characters.Count > 0 && _characters.Count >= maxObjects)
            {
                World.HealthSystem.SetHealth(_characters[0], 0);
                _characters.RemoveAt(0);
            }

            var position = GetLandingPoint(vehicle, aim, radius, validateWithRadar: true);
            var character = World.CharacterSystem.CreateCharacter(new CharacterSystem.CharacterDesc
            {
                GenerateCharacterId = true,
                OwnerId = OwnerId,
                Position = position,
                Direction = (position - vehicle.Position).Normalized,
                Health = health,
                TeamIndex = vehicle.TeamIndex,
                CharacterConfig = CurrentAbilityCharacterConfig!,
                DamageMultiplier = 1,
            })!;
            _characters.Add(character);
            World.CharacterSystem.SetCharacterImmortalPeriod(character, ImmortalMilliseconds);
        }

        protected virtual void OnDestroyed(Character character)
        {
        }
    }
}
