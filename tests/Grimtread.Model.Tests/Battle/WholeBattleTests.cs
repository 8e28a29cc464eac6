using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.ControlPoints;
using Grimtread.Model.Battle.KillRate;
using Grimtread.Model.Battle.Regeneration;
using Grimtread.Model.Battle.Statistics;
using Grimtread.Model.Battle.Vehicles;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Collectables;
using Vek.Simulation.Damage;
using Vek.Simulation.Records;
using Vek.Simulation.World;
using Vek.Testing;

namespace Grimtread.Model.Tests.Battle;

public sealed class WholeBattleTests
{
    private const int Ticks = 160 * 30;

    [Fact]
    public void Statistics_match_the_events_of_the_battle()
    {
        using var log = new LogCapture();
        using var battle = new WholeBattle(seed: 1);
        var witness = new Witness(battle.World);
        battle.World.AttachHandlers(witness);
        for (var i = 0; i < Ticks; i++)
        {
            battle.Tick();
            witness.Look(battle);
        }

        var results = battle.System<StatisticsSystem>().OpponentResult;
        Assert.Equal(witness.Damage, results.Sum(result => result.TotalDamageDealed));
        Assert.Equal(witness.Damage, results.Sum(result => result.TotalDamageTaken));
        Assert.Equal(witness.Deaths, results.Sum(result => result.Deaths));
        Assert.Equal(witness.DeathsByOthers, results.Sum(result => result.Kills));
        Assert.Equal(witness.BestStreak, results.Max(result => result.MaxKillStreak));
        Assert.Equal(witness.Shots, results.Sum(result => result.TotalShotsCount));
        Assert.Equal(witness.Items, results.Sum(result => result.TotalCollectedCount));

        // Every kind of event must have occurred, or the comparison proves little.
        Assert.Equal(2, witness.Captures.Distinct().Count()); // by both teams
        Assert.InRange(witness.DeathsByOthers, 1, witness.Deaths - 1); // some died outside of the area
        Assert.True(witness is { BestStreak: > 1, Items: > 0, HasSeenRegeneration: true, HasSeenPowerUps: true });
        Assert.True(results.Sum(result => result.AbilityUsageCount) > 0);
        Assert.Empty(log.Errors);
    }

    [Fact]
    public void The_same_seed_gives_the_same_battle_tick_by_tick()
    {
        var first = PlayAndRecord(seed: 5);
        var again = PlayAndRecord(seed: 5);
        for (var tick = 0; tick < Ticks; tick++)
        {
            Assert.Equal(first[tick].Characters, again[tick].Characters);
            Assert.Equal(first[tick].Ammo, again[tick].Ammo);
        }

        Assert.NotEqual(first[^1].Characters, PlayAndRecord(seed: 6)[^1].Characters);
    }

    private static List<BattleRecord.Frame> PlayAndRecord(int seed)
    {
        using var battle = new WholeBattle(seed);
        return [.. Enumerable.Range(0, Ticks).Select(tick =>
        {
            battle.Tick();
            var frame = new BattleRecord.Frame { Index = tick };
            battle.World.CharacterSystem.Record(frame);
            battle.World.AmmoSystem.Record(frame);
            return frame;
        })];
    }

    /// <summary>
    /// Counts battle events independently of the statistics. Shots and pickups of dead vehicles are credited to no player.
    /// </summary>
    public sealed class Witness(GameWorld world)
    {
        public int Damage { get; private set; }

        public int Deaths { get; private set; }

        public int DeathsByOthers { get; private set; }

        public int BestStreak { get; private set; }

        public int Shots { get; private set; }

        public int Items { get; private set; }

        /// <summary>The capturing team of each control point capture.</summary>
        public List<byte> Captures { get; } = [];

        public bool HasSeenRegeneration { get; private set; }

        public bool HasSeenPowerUps { get; private set; }

        [DamageHandler]
        public void OnDamage(DamageSystem.DamageInfo info) => Damage += info.Damage;

        [VehicleDestroyedHandler]
        public void OnDestroyed(Vehicle vehicle)
        {
            Deaths++;
            DeathsByOthers += vehicle.ReceivedDamageType == DamageType.DeathArea ? 0 : 1;
        }

        [MultiKillHappenedHandler]
        public void OnKill(byte ownerId, int streak) => BestStreak = Math.Max(BestStreak, streak);

        [AmmoCreatedHandler]
        public void OnShot(Ammo ammo) => Shots += IsAlive(ammo.OwnerCharacterId) ? 1 : 0;

        [CollectableCollectedHandler]
        public void OnCollected(CollectableItem item) => Items += IsAlive(item.CollectorCharacterId) ? 1 : 0;

        [ControlPointScoreHandler]
        public void OnScore(ControlPointsSystem.ControlPointInfo info) => Captures.Add(info.TeamIndex);

        internal void Look(WholeBattle battle)
        {
            foreach (var vehicle in battle.System<VehicleSystem>().Vehicles)
            {
                var health = battle.System<HealthRegenerationSystem>().GetHealthRegenerationInfo(vehicle.CharacterId)!;
                HasSeenRegeneration |= health.State == HealthRegenerationSystem.RegenerationState.Regenerating;
                HasSeenPowerUps |= vehicle.HealthAdder > 0;
            }
        }

        private bool IsAlive(int characterId) => world.CharacterSystem.GetCharacterById(characterId) != null;
    }
}
