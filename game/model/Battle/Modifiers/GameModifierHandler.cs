using Grimtread.Model.Maps;
using Grimtread.Model.Modifiers;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Simulation.Characters;
using Vek.Simulation.Entities;
using Vek.Simulation.World;

namespace Grimtread.Model.Battle.Modifiers;

/// <summary>The rules of one game modifier in a battle.</summary>
public interface IGameModifierHandler
{
    void Update(float dt);

    void OnCharacterDestroyed(Character character);

    /// <summary>Called when a character takes an item, before the item is marked as taken.</summary>
    void OnAssign(IEntity entity, Character character);
}

/// <summary>The server-side logic of the game modifiers, one class per modifier.</summary>
public static class GameModifierHandler
{
    /// <summary>Spawns a modifier's entities at the map's spawn points. A map without settings for the modifier gets none.</summary>
    public abstract class Base : IGameModifierHandler
    {
        private readonly GameModifierSpawner? _gameModifierSpawner;

        protected Base(GameWorld gameWorld, MapConfig.Identifier mapIdentifier, GameModifier gameModifier)
        {
            World = gameWorld;
            if (Application.Get<MapConfigStorage>().GetGameModifierConfig(mapIdentifier, gameModifier) is { } config)
                _gameModifierSpawner = new GameModifierSpawner(config, Spawn);
        }

        protected GameWorld World { get; }

        public virtual void Update(float dt) => _gameModifierSpawner?.Update(dt);

        public virtual void OnCharacterDestroyed(Character character)
        {
        }

        public virtual void OnAssign(IEntity entity, Character character)
        {
        }

        protected virtual void Spawn(GameModifierSpawner.GameModifierPointInfo pointInfo)
        {
        }
    }

    /// <summary>Spawns items to pick up. A vehicle holds one at a time: taking another restarts the first one's duration.</summary>
    /// <typeparam name="TConfig">
    /// The item's config type. The battle has one such config, under the type's default entity config id.
    /// </typeparam>
    public sealed class Item<TConfig>(GameWorld gameWorld, MapConfig.Identifier mapIdentifier, GameModifier gameModifier)
        : Base(gameWorld, mapIdentifier, gameModifier)
        where TConfig : GameModifierConfig.Item, new()
    {
        private readonly int _entityConfigId = new TConfig().EntityConfigId;
        private readonly List<(GameModifierItem Item, GameModifierSpawner.GameModifierPointInfo Point)> _gameModifiers = [];

        public override void Update(float dt)
        {
            base.Update(dt);
            for (var i = _gameModifiers.Count - 1; i >= 0; i--)
            {
                var (item, point) = _gameModifiers[i];
                if (item.IsAlive)
                    continue;

                _gameModifiers.RemoveAt(i);
                point.Despawn();
                World.EntitySystem.DestroyEntity(item.EntityId);
            }
        }

        public override void OnCharacterDestroyed(Character character)
        {
            if (FindItemOf(character) is { } item)
                item.IsAlive = false;
        }

        public override void OnAssign(IEntity entity, Character character)
        {
            if (FindItemOf(character) is not { } item)
                return;

            ((GameModifierItem)entity).IsAlive = false;
            ((GameModifierItemControl)World.EntitySystem.GetEntityControl(item.EntityId)!).Reactivate();
        }

        protected override void Spawn(GameModifierSpawner.GameModifierPointInfo pointInfo)
        {
            if (World.EntitySystem.ConfigStorage.GetConfig(_entityConfigId) is not TConfig config
                || World.EntitySystem.CreateEntity(config) is not GameModifierItem item)
            {
                Log.Error("game modifier :: the battle has no items with config id = " + _entityConfigId);
                return;
            }

            item.Setup(config, pointInfo.GameModifierPointConfig);
            ((GameModifierItemControl)World.EntitySystem.GetEntityControl(item.EntityId)!).Setup();
            _gameModifiers.Add((item, pointInfo));
        }

        private GameModifierItem? FindItemOf(Character character)
        {
            foreach (var (item, _) in _gameModifiers)
            {
                if (item.IsAlive && item.IsAssigned && item.OwnerCharacterId == character.CharacterId)
                    return item;
            }

            return null;
        }
    }

    /// <summary>Tracks the score with which each team earns an NPC ally. The code that summons the allies sets their cost.</summary>
    public sealed class NpcAssistant(GameWorld gameWorld, MapConfig.Identifier mapIdentifier)
        : Base(gameWorld, mapIdentifier, GameModifier.NpcAssistant)
    {
        private readonly OrderedDictionary<byte, int> _summonScore = [];

        public event Action? OnTeamScoreChanged;

        /// <summary>The summon score, by team index.</summary>
        public IReadOnlyDictionary<byte, int> SummonScore => _summonScore;

        public void AddScore(byte teamIndex, int score)
        {
            _summonScore[teamIndex] = _summonScore.GetValueOrDefault(teamIndex) + score;
            OnTeamScoreChanged?.Invoke();
        }
    }

    /// <summary>Handles a strong NPC enemy that lives for a limited time.</summary>
    public sealed class NpcBoss(GameWorld gameWorld, MapConfig.Identifier mapIdentifier)
        : Base(gameWorld, mapIdentifier, GameModifier.NpcBoss)
    {
        private readonly OrderedDictionary<int, long> _deathSchedule = []; // by character

        /// <param name="timestamp">The time of death, in global milliseconds.</param>
        public void ScheduleDeath(Character character, long timestamp) => _deathSchedule[character.CharacterId] = timestamp;

        public override void Update(float dt)
        {
            base.Update(dt);
            foreach (var (characterId, timestamp) in _deathSchedule)
            {
                if (timestamp > TimeInfo.GlobalTimestamp)
                    continue;

                _deathSchedule.Remove(characterId);
                if (World.CharacterSystem.GetCharacterById(characterId) is { } character)
                    character.Health = 0;

                return;
            }
        }
    }
}
