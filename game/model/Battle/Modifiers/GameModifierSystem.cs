/*
 * Picks one handler when the battle starts and forwards world events to it. Ticks drive the
 * handler's spawning and cleanup, and a character's destruction lets it end the item that
 * character holds. GameModifierItemControl calls OnAssign just before it marks an item as taken,
 * so the handler can still tell an item already held from the new one. Until the battle starts, or
 * when the modifier has no handler, the forwarded calls do nothing.
 */
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Maps;
using Grimtread.Model.Modifiers;
using Vek.Simulation.Characters;
using Vek.Simulation.Entities;
using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Grimtread.Model.Battle.Modifiers;

/// <summary>Runs the battle's game modifier, if it has one.</summary>
public sealed class GameModifierSystem : IGameWorldSystem
{
    private GameWorld _gameWorld = null!;

    /// <summary>The modifier's handler; null before the battle starts, and for a modifier without one.</summary>
    public IGameModifierHandler? GameModifierHandler { get; private set; }

    public void Init(GameWorld gameWorld) => _gameWorld = gameWorld;

    public IReadOnlyCollection<HandlerInfo>? GetCustomHandlers() => null;

    [BattleStartedHandler]
    public void OnBattleStarted()
    {
        var battle = _gameWorld.GetSystem<BattleInfoSystem>()!;
        var modifier = battle.GameModifier;
        // Without a map config the lookup uses Undefined; if that finds no modifier settings, the
        // handler is still created but spawns nothing.
        var map = battle.MapConfig?.ConfigId ?? MapConfig.Identifier.Undefined;
        // Creating the handler also starts its spawn timer, so the first round comes one spawn
        // interval after this call, not at once.
        GameModifierHandler = modifier switch
        {
            GameModifier.NpcAssistant => new GameModifierHandler.NpcAssistant(_gameWorld, map),
            GameModifier.NpcBoss => new GameModifierHandler.NpcBoss(_gameWorld, map),
            GameModifier.ItemRage => new GameModifierHandler.Item<GameModifierConfig.Rage>(_gameWorld, map, modifier),
            GameModifier.ItemCharging => new GameModifierHandler.Item<GameModifierConfig.Charging>(_gameWorld, map, modifier),
            GameModifier.ItemHealing => new GameModifierHandler.Item<GameModifierConfig.Healing>(_gameWorld, map, modifier),
            GameModifier.ItemAcceleration => new GameModifierHandler.Item<GameModifierConfig.Acceleration>(_gameWorld, map, modifier),
            _ => null,
        };
    }

    [WorldUpdateHandler]
    public void Update(float deltaTime) => GameModifierHandler?.Update(deltaTime);

    [CharacterDestroyedHandler]
    public void OnCharacterDestroyed(Character character) => GameModifierHandler?.OnCharacterDestroyed(character);

    /// <summary>Notifies the handler that a vehicle is about to take an item.</summary>
    public void OnAssign(IEntity entity, Character character) => GameModifierHandler?.OnAssign(entity, character);
}
