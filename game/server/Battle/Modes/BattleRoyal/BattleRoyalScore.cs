/*
 * Turns destroyed characters into point power-ups. A chest drops one where it stood, while a
 * vehicle loses its counter, scatters part of it through the shared chest spawner, and has the
 * changed score broadcast.
 */
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Maps;
using Grimtread.Model.Rules;
using Grimtread.Server.Battle.Spawning;
using Vek.Simulation.Characters;
using Vek.Simulation.Rooms;
using Vek.Simulation.World;

namespace Grimtread.Server.Battle.Modes.BattleRoyal;

/// <summary>Counts the power-ups of battle royal and drops new ones from chests and wrecks.</summary>
public sealed class BattleRoyalScore : PowerUpScore
{
    private readonly ChestSpawner _spawner;

    public BattleRoyalScore(RoomContext room, ChestSpawner spawner)
        : base(room)
    {
        _spawner = spawner;
        World.AttachHandlers(this);
    }

    [CharacterDestroyedHandler]
    public void OnCharacterDestroyed(Character character)
    {
        if (character is Chest)
            _spawner.DropPowerUp(character.Position, CollectableType.Points);

        if (character is not Vehicle)
            return;

        var rules = GameConfigStorage.ConfigModel.BattleRoyal;
        var carried = CharactersPowerUps.Remove(character);
        // With 7 carried, a divider of 2 and an adder of 1, integer division gives 3 and the total
        // is 4, which the maximum may still lower. A divider of 0 leaves only the adder.
        var drops = (rules.PowerUpDropDivider == 0 ? 0 : carried / rules.PowerUpDropDivider) + rules.PowerUpDropAdder;
        _spawner.SpawnCharactersPowerUps(character, CollectableType.Points, Math.Min(drops, rules.PowerUpDropMax));
        BroadcastScore();
    }
}
