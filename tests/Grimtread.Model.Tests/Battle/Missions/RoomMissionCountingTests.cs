/*
 * Tests how a battle advances players' missions. Missions are put into the player's Info first;
 * Start then adds the counting system to the world and starts the battle. Damage, deaths and
 * results then move the counters, which are read from the system or, through the News listener, as
 * lines of text in order of arrival. The first test covers many objectives and conditions with one
 * scripted battle, the others cover completion and failure.
 */
using Grimtread.Model.Battle;
using Grimtread.Model.Missions;
using Grimtread.Model.Unplaced;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Simulation.Characters;
using Vek.Simulation.Collectables;
using static Grimtread.Model.Missions.MissionConfig;
using Objective = Grimtread.Model.Missions.MissionConfig.ObjectiveDescription.Type;
using VehicleId = Grimtread.Model.Vehicles.VehicleConfig.Identifier;
using VehicleType = Grimtread.Model.Vehicles.VehicleConfig.VehicleType;

namespace Grimtread.Model.Tests.Battle.Missions;

public sealed class RoomMissionCountingTests
{
    /// <summary>
    /// Owner id of the first player added to a battle, used to look up that player's counters and
    /// results.
    /// </summary>
    private const byte Hero = 1;

    /// <summary>
    /// The hero, in a rocket vehicle, kills an enemy's artillery with its ability after 30 of ordinary damage, destroys a base with its
    /// gun, breaks a chest, loses its own vehicle, picks something up and wins 12 trophies.
    /// </summary>
    [Fact]
    public void A_battle_advances_the_missions_whose_conditions_it_meets()
    {
        (Objective Objective, Condition[] Conditions, int? Counter)[] missions =
        [
            (Objective.Kill, [], 1),
            (Objective.Kill, [new Condition.Target { TargetValue = Condition.Target.Kind.Radar }], 1),
            (Objective.Kill, [new Condition.Target { TargetValue = Condition.Target.Kind.PowerupBox }], 0),
            (Objective.Kill, [new Condition.DamageWay { CurrentWay = Condition.DamageWay.Way.AbilityOnly }], 1),
            (Objective.Kill, [new Condition.EnemyVehicleType { VehicleType = VehicleType.Artillery }], 1),
            // Only the hero has this vehicle type.
            (Objective.Kill, [new Condition.EnemyVehicleType { VehicleType = VehicleType.Rocket }], null),
            (Objective.Kill, [new Condition.EnemyVehicleId { VehicleId = (VehicleId)1 }], 1),
            (Objective.Kill, [new Condition.GameMode { Mode = GameMode.BaseDestroy }], 1),
            (Objective.Kill, [new Condition.GameMode { Mode = GameMode.BattleRoyal }], null),
            (Objective.Kill, [new Condition.HeroVehicleType { VehicleType = VehicleType.Artillery }], null),
            (Objective.Kill, [new Condition.HeroRandomAvailableVehicle()], 1),
            (Objective.DealDamage, [], 1000 + 500),
            (Objective.DealDamage, [new Condition.DamageWay { CurrentWay = Condition.DamageWay.Way.AbilityOnly }], 970),
            (Objective.DealDamage, [new Condition.Target { TargetValue = Condition.Target.Kind.Radar }], 500),
            (Objective.Win, [], 1),
            (Objective.GetTrophies, [], 12),
            (Objective.GetMetal, [], null),
            (Objective.UseAbility, [], null),
        ];
        using var battle = new TestBattle(GameMode.BaseDestroy);
        var hero = battle.AddPlayer(vehicle: new VehicleConfig { Type = VehicleType.Rocket, Health = 1000 });
        // The table index doubles as mission id, which lets the final comparison match counters to
        // rows. A maximum of 9999 is out of reach, so no mission completes.
        hero.Info.DailyMissions.AddRange(missions.Select((mission, i) => Create(i, mission.Objective, 9999, mission.Conditions)));
        var enemy = battle.AddVehicle(team: 2, vehicle: new VehicleConfig { Type = VehicleType.Artillery, Health = 1000 });
        var system = Start(battle);

        var vehicle = battle.Spawn(hero);
        battle.Hurt(enemy, vehicle, 30);
        battle.Hurt(enemy, vehicle, 2000, DamageType.Ability);
        battle.Hurt(Add(battle, OrvaneConfigurator.CharacterRadarConfigId()), vehicle, 500);
        battle.Hurt(Add(battle, OrvaneConfigurator.ChestPointConfigId()), vehicle, 500);
        battle.World.CollectableSystem.CreateCollectable(Vector2.Zero, new CollectableConfig { Radius = 1, PickupTime = 0 }, null);
        battle.Tick(4);
        battle.Hurt(vehicle, null, 2000);
        battle.Tick();
        // Another owner's result comes first and must be ignored: the trophies end at 12, not 17.
        system.OnOpponentResultReady(new OpponentResult { OwnerId = 2, IsWinner = true, TrophyChanged = 5 });
        system.OnOpponentResultReady(new OpponentResult { OwnerId = Hero, IsWinner = true, TrophyChanged = 12 });

        var counters = system.GetDailyMissionCounters(Hero);
        Assert.Equal(
            missions.Select(mission => mission.Counter),
            missions.Select((_, i) => counters.TryGetValue(i, out var counter) ? counter : (int?)null));
    }

    [Fact]
    public void Completed_missions_advance_the_weekly_mission()
    {
        using var battle = new TestBattle();
        var hero = battle.AddPlayer();
        hero.Info.DailyMissions.AddRange([
            Create(1, Objective.DealDamage, 100),
            Create(2, Objective.DealDamage, 200),
            Create(3, Objective.DealDamage, 300),
            new Mission { MissionId = 4, ObjectiveType = Objective.DealDamage, MaxCounter = 1 }, // waits behind another one
        ]);
        hero.Info.WeeklyMissions.Add(Create(9, Objective.CompleteMissions, 2, MissionType.Weekly));
        var news = new News();
        battle.World.AttachHandlers(news);
        Start(battle);
        var (vehicle, enemy) = (battle.Spawn(hero), battle.AddVehicle(team: 2));

        battle.Hurt(enemy, vehicle, 150);
        // Counters stop at their maximum, so 150 damage shows as 100 for the first mission. The
        // weekly mission now stands at one of two, which is not reported.
        Assert.Equal(["1: 100", "1 done", "2: 150", "3: 150"], news.Pop());
        // Adds no lines to the next Pop, so damage of zero is not news.
        battle.Hurt(enemy, vehicle, 0);
        battle.Hurt(enemy, vehicle, 150);
        // The weekly mission completes right after the second daily one, before the third is even
        // updated. Its own progress brings no counter line, only the completion.
        Assert.Equal(["2: 200", "2 done", "9 done", "3: 300", "3 done"], news.Pop());
        battle.Hurt(enemy, vehicle, 150);
        Assert.Empty(news.Pop());
    }

    [Fact]
    public void Too_many_deaths_fail_the_mission()
    {
        using var battle = new TestBattle();
        var hero = battle.AddPlayer();
        hero.Info.DailyMissions.Add(Create(
            1, Objective.DealDamage, 100, new Condition.Die { MaxDeathCount = 9 }, new Condition.Die { MaxDeathCount = 1 }));
        // Two limits at once: the stricter one, 1, decides.
        var news = new News();
        battle.World.AttachHandlers(news);
        Start(battle);
        var enemy = battle.AddVehicle(team: 2);

        // One entry per life. The first death is within the limit; the second exceeds it and sets
        // the counter back to 0; after that the failed mission reports neither damage nor deaths.
        foreach (var reported in new string[][] { ["1: 10", "death 1"], ["1: 20", "death 2", "1: 0"], [] })
        {
            var vehicle = battle.Spawn(hero);
            battle.Hurt(enemy, vehicle, 10);
            battle.Hurt(vehicle, enemy, 1000);
            battle.Tick();
            Assert.Equal(reported, news.Pop());
        }
    }

    /// <summary>
    /// Builds an active daily mission. Without IsActive the mission would not be counted.
    /// </summary>
    private static Mission Create(int id, Objective objective, int maxCounter, params Condition[] conditions) => new()
    {
        MissionId = id,
        Type = MissionType.Daily,
        ObjectiveType = objective,
        IsActive = true,
        MaxCounter = maxCounter,
        Conditions = [.. conditions],
    };

    private static Mission Create(int id, Objective objective, int maxCounter, MissionType type)
    {
        var mission = Create(id, objective, maxCounter);
        mission.Type = type;
        return mission;
    }

    /// <summary>
    /// Call this after filling the player's missions. The system joins the world before the battle
    /// starts, so it is present for the start event.
    /// </summary>
    private static RoomMissionCountingSystem Start(TestBattle battle)
    {
        var system = new RoomMissionCountingSystem();
        battle.World.AddSystems([system]);
        battle.Start();
        return system;
    }

    /// <summary>
    /// Creates a target that belongs to no player and is told apart by its config id alone. With
    /// 500 health, one hit of 500 destroys it.
    /// </summary>
    private static Character Add(TestBattle battle, int configId) =>
        battle.World.CharacterSystem.CreateCharacter(new CharacterSystem.CharacterDesc
        {
            GenerateCharacterId = true,
            Position = new Vector2(50, 50),
            Health = 500,
            CharacterConfig = new CharacterConfig { ConfigId = configId, MaxHealth = 500 },
        })!;

    public sealed class News
    {
        private readonly List<string> _lines = [];

        public List<string> Pop()
        {
            // Copied before clearing, because the caller would otherwise receive the same list,
            // now empty. Each call thus returns just the lines since the previous one.
            List<string> lines = [.. _lines];
            _lines.Clear();
            return lines;
        }

        [MissionCounterChangedHandler]
        public void OnCounter(byte ownerId, int missionId, int counter, MissionType type) => _lines.Add($"{missionId}: {counter}");

        [MissionDeathCounterChangedHandler]
        public void OnDeath(byte ownerId, int missionId, int counter, MissionType type) => _lines.Add("death " + counter);

        [MissionCompletedHandler]
        public void OnCompleted(byte ownerId, int missionId, MissionType type) => _lines.Add(missionId + " done");
    }
}
