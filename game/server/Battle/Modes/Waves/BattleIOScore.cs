/*
 * Turns destroyed characters into kills, gold and loot, and keeps the totals per owner for the
 * length of the battle. The constructor attaches the object to the world, whose destruction events
 * then drive it: a chest only drops points, while a vehicle may credit its destroyer, drop loot
 * and trigger a score broadcast. SendScore reads the same totals for a single peer, and
 * GetRoundGold reads them for the battle result.
 */
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Battle.Waves;
using Grimtread.Model.Maps;
using Grimtread.Model.Rules;
using Grimtread.Server.Battle.Spawning;
using Vek.Network.Server;
using Vek.Simulation.Characters;
using Vek.Simulation.Rooms;
using Vek.Simulation.World;

namespace Grimtread.Server.Battle.Modes.Waves;

/// <summary>Counts the kills, gold and power-ups of the wave mode and drops the loot.</summary>
public sealed class BattleIOScore : PowerUpScore
{
    private readonly IOSpawnComponent _enemies;
    private readonly ChestSpawner _spawner;
    /// <summary>
    /// An owner gets an entry with the first bot destroyed; until then lookups yield (0, 0).
    /// </summary>
    private readonly Dictionary<byte, (int Kills, int Gold)> _earnings = []; // by owner id

    public BattleIOScore(RoomContext room, IOSpawnComponent enemies, ChestSpawner spawner)
        : base(room)
    {
        _enemies = enemies;
        _spawner = spawner;
        World.AttachHandlers(this);
    }

    public int GetRoundGold(byte ownerId) => _earnings.GetValueOrDefault(ownerId).Gold;

    public override void SendScore(IClientPeer peer)
    {
        if (Room.OwnerComponent.GetOwner(peer) is not { } owner)
            return;

        var (kills, gold) = _earnings.GetValueOrDefault(owner.OwnerId);
        var scoreEvent = CharactersPowerUps.CreateEvent().WithHeroScore(kills);
        // The event holds a short, so 40000 gold is sent as 32767 instead of wrapping to a
        // negative number; the stored total stays exact.
        scoreEvent.HeroRoundGold.Value = short.CreateSaturating(gold);
        peer.Send(scoreEvent);
    }

    [CharacterDestroyedHandler]
    public void OnCharacterDestroyed(Character character)
    {
        if (character is Chest)
            _spawner.DropPowerUp(character.Position, CollectableType.Points);

        if (character is not Vehicle)
            return;

        // Wrecks of real players earn nothing, but still run the steps below.
        if (World.OwnerSystem.GetOwner(character.OwnerId)?.GetOpponent() is { IsBot: true })
        {
            // The tuple is a copy, so it must be written back: (2, 30) becomes (3, 40) if the
            // current wave pays 10.
            var (kills, gold) = _earnings.GetValueOrDefault(character.DamagerOwnerId);
            _earnings[character.DamagerOwnerId] = (kills + 1, gold + IOConfig.GetGoldForEnemy(_enemies.Wave));
        }

        DropLoot(character);
        CharactersPowerUps.Remove(character);
        BroadcastScore();
    }

    // The enemy spawner's handler was attached earlier, so it has already freed the wreck's slot.
    private void DropLoot(Character wreck)
    {
        var rules = GameConfigStorage.ConfigModel.BattleIO;
        if (!rules.IsWaves)
        {
            Drop(rules.HealthDrop, rules.BoosterDrop, rules.PowerUpDrop, 1, 1);
        }
        else if (_enemies.AliveBotsCount() == 0)
        {
            // With three bots in a wave, the first two wrecks drop nothing and the third drops
            // everything. A player's wreck also gets here if no bot is alive.
            Drop(rules.WaveEndSpawnHealth, rules.WaveEndSpawnBooster, rules.WaveEndSpawnPowerUp,
                rules.WaveEndSpawnDistanceFactorStart, rules.WaveEndSpawnDistanceFactorEnd);
        }

        void Drop(int health, int boosters, int points, float distanceStart, float distanceEnd)
        {
            _spawner.SpawnCharactersPowerUps(wreck, CollectableType.Health, health, distanceStart, distanceEnd);
            _spawner.SpawnCharactersPowerUps(wreck, CollectableType.Booster, boosters, distanceStart, distanceEnd);
            _spawner.SpawnCharactersPowerUps(wreck, CollectableType.Points, points, distanceStart, distanceEnd);
        }
    }
}
