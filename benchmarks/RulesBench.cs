/*
 * Plays a scripted battle in one world and copies its characters, shots and steering into a second
 * world that gets no game systems, then reports the difference between their update times. Run
 * loads the configs, hooks up the mirroring, starts the battle and then alternates Play, which
 * acts for the drivers, with one update of each world. _shadows links each living battle character
 * to its counterpart, and _opponents supplies each driver's configs. The hooks must be in place
 * before the first vehicle spawns, or it would have no shadow.
 */
using Grimtread.Model;
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Play;
using Grimtread.Model.Rules;
using Grimtread.Model.Vehicles;
using Vek.Core.Configuration;
using Vek.Core.Content;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Characters;
using Vek.Simulation.World;
using Stopwatch = System.Diagnostics.Stopwatch;

namespace Grimtread.Bench;

/// <summary>
/// Measures what the game rules add to a tick in which ten vehicles drive, fire, respawn and use abilities. A shadow world without rules
/// mirrors the characters and shots and serves as the baseline.
/// </summary>
public sealed class RulesBench : Bench
{
    private const int Drivers = 10;
    /// <summary>
    /// The number of ability identifiers that Spawn cycles through, starting at 0.
    /// </summary>
    private const int Abilities = 18;
    private const int TicksBetweenShots = 15;
    private const int TicksBetweenAbilities = 150;
    private const int WarmUpTicks = 10_000;
    private const int Ticks = 20_000;

    private readonly SteppedTime _time = new();
    private readonly Random _random = new(5);
    private readonly GameWorld _battle = new();
    private readonly GameWorld _shadow = new();
    private readonly Dictionary<Character, Character> _shadows = []; // battle character -> its shadow
    private readonly List<BattleOpponent> _opponents = []; // indexed by owner id - 1
    private int _lives;

    public override string Name => "rules";

    public override string Summary => "what the rules add to a tick with ten vehicles that use their abilities; at most 0.1 ms";

    public override void Run()
    {
        // Both worlds run on stepped game time, so the simulation doesn't depend on how fast the
        // machine is. Real durations therefore come from Stopwatch, and the clock is reset at the
        // end.
        Clock.Replace(_time);
        LoadGame();
        MirrorIntoShadowWorld();
        StartBattle();
        var (withRules, withoutRules, garbage) = (0.0, 0.0, 0L);
        for (var i = -WarmUpTicks; i < Ticks; i++)
        {
            // Runs outside the timed section, so the cost of the simulated requests is not
            // counted. The offset turns the loop index into a tick number that starts at 0.
            Play(i + WarmUpTicks);
            _time.Step();
            // Counts the allocations of this thread only, read on both sides of the battle's
            // update so that the shadow world's garbage stays out.
            var garbageBefore = GC.GetAllocatedBytesForCurrentThread();
            var start = Stopwatch.GetTimestamp();
            _battle.Update();
            var middle = Stopwatch.GetTimestamp();
            var garbageAfter = GC.GetAllocatedBytesForCurrentThread();
            _shadow.Update();
            var end = Stopwatch.GetTimestamp();
            if (i < 0)
                continue;

            withRules += Stopwatch.GetElapsedTime(start, middle).TotalMilliseconds;
            withoutRules += Stopwatch.GetElapsedTime(middle, end).TotalMilliseconds;
            garbage += garbageAfter - garbageBefore;
        }

        Clock.Reset();
        Figure("garbage", garbage / 1024.0 / Ticks, "KB a tick");
        Figure("tick without rules", withoutRules / Ticks, "ms");
        Figure("tick", withRules / Ticks, "ms");
        // The time of the battle world minus that of the shadow world, which leaves the share of
        // the rules.
        Figure("rules", (withRules - withoutRules) / Ticks, "ms");
    }

    private static void LoadGame()
    {
        (string File, IConfigStorage Storage)[] configs =
        [
            ("vehicle", new VehicleConfigStorage()),
            ("ability", new AbilityConfigStorage()),
            ("game", new GameConfigStorage()),
            ("play", new PlayConfigStorage()),
        ];
        foreach (var (file, storage) in configs)
            storage.InitConfigs(File.ReadAllText(ContentFiles.PathOf("Configs/0", file + ".json")), 1);

        // The storages are registered together under one user category. StartBattle and Spawn look
        // up the vehicle configs afterwards, so this has to come first.
        var collector = ConfigStorageCollection.Instance.GetStorageCollector(UserCategory.A)!;
        collector.InitConfigStorages([.. configs.Select(config => config.Storage)]);
    }

    /// <summary>
    /// Used for both worlds. Ids are generated by the world that creates the character, which is
    /// why shadows are found through the dictionary and not by id.
    /// </summary>
    private static Character AddCharacter(GameWorld world, CharacterConfig config, byte ownerId, byte team, Vector2 position) =>
        world.CharacterSystem.CreateCharacter(new CharacterSystem.CharacterDesc
        {
            GenerateCharacterId = true,
            OwnerId = ownerId,
            TeamIndex = team,
            Position = position,
            Direction = Vector2.Up,
            Health = config.MaxHealth,
            CharacterConfig = config,
            DamageMultiplier = 1,
        })!;

    /// <summary>Mirrors every character and shot of the battle into the shadow world.</summary>
    private void MirrorIntoShadowWorld()
    {
        _shadow.CharacterSystem.CharacterFactory = new ShadowFactory();
        _battle.CharacterSystem.OnCharacterCreated += character => _shadows[character] =
            AddCharacter(_shadow, character.Config, character.OwnerId, character.TeamIndex, character.Position);
        _battle.CharacterSystem.OnCharacterDestroyed += character =>
        {
            // Removed first, so that Play no longer restores the shadow's health. Setting it to 0
            // then lets the shadow world get rid of the character itself.
            _shadows.Remove(character, out var shadow);
            shadow!.Health = 0;
        };
        _battle.AmmoSystem.OnAmmoCreated += ammo =>
        {
            // A shot whose shooter no longer exists is not mirrored, as there is no shadow left to
            // fire it.
            if (_battle.CharacterSystem.GetCharacterById(ammo.OwnerCharacterId) is { } shooter)
                _shadow.AmmoSystem.CreateAmmo(_shadows[shooter], ammo.StartPosition, ammo.AimPoint, ammo.AmmoConfig);
        };
    }

    private void StartBattle()
    {
        var vehicles = Application.Get<VehicleConfigStorage>();
        // Finds the vehicle through the character config's UserData, which must hold the vehicle
        // identifier as a number; int.Parse throws otherwise.
        _battle.CharacterSystem.CharacterFactory = new ExtendedCharacterFactory(
            config => vehicles.GetConfig((VehicleConfig.Identifier)int.Parse(config.UserData!)));
        _battle.AddGameSystems();
        // The bots get the user ids -1 to -10 and take the vehicles in turn, starting over when
        // there are fewer than ten.
        for (var i = 0; i < Drivers; i++)
            AddDriver(-1 - i, vehicles.GetKeys()[i % vehicles.GetKeys().Count]);

        // Reads the owners, so the drivers must have been added before.
        var players = _battle.OwnerSystem.Owners.Select(owner => new BattleInfoSystem.PlayerInfo
        {
            OwnerId = owner.OwnerId, TeamIndex = owner.TeamIndex, VehicleSlot = owner.GetOpponent()!.VehicleSlot,
        });
        _battle.GetSystem<BattleInfoSystem>()!.InitOnBattleStarted(
            GameMode.TeamDeathmatch, GameModifier.Undefined, TeamMode.Single, isSinglePlay: false, mapConfig: null, players);
        _battle.GetSystem<BattleLifecycleSystem>()!.InvokeBattleStarted();
    }

    private void AddDriver(int userId, VehicleConfig.Identifier vehicle)
    {
        var slot = new VehicleSlot { VehicleConfigId = vehicle, Level = 1 };
        // Alternates the teams: user -1 gives 1 % 2 = 1 and user -2 gives 2 % 2 = 0, so each team
        // has five drivers.
        var bot = new BotReflection { BotIdentifier = userId, TeamIndex = (byte)(-userId % 2), VehicleSlot = slot };
        var opponent = OpponentBotFactory.CreateBotOpponent(
            bot, GameMode.TeamDeathmatch, GameModifier.Undefined, TeamMode.Single, isEasyMode: false, isIOEnemy: false);
        var owner = _battle.OwnerSystem.CreateOwner();
        // Creates an owner in the shadow world for each one in the battle and gives both the same
        // team. The equal order of creation matters, because shadows are created with the battle
        // character's owner id.
        owner.TeamIndex = _shadow.OwnerSystem.CreateOwner().TeamIndex = opponent.TeamIndex;
        owner.SetUniqueIdentifier(userId);
        owner.SetOpponent(opponent);
        // Play finds the opponent at driver - 1, so owners and opponents have to be added in step.
        _opponents.Add(opponent);
    }

    /// <summary>Simulates the client requests that arrive between two ticks.</summary>
    private void Play(int tick)
    {
        for (byte driver = 1; driver <= Drivers; driver++)
        {
            var opponent = _opponents[driver - 1];
            // A driver without a vehicle, at the start or after its destruction, gets a new one
            // before acting.
            var vehicle = _battle.GetSystem<VehicleSystem>()!.GetVehicleByOwner(driver) ?? Spawn(driver, opponent);
            // Turns by a fixed step each tick and pushes the target point along the new direction,
            // so the vehicle drives in a curve. Normalizing keeps rounding errors from changing
            // the vector's length over many ticks.
            vehicle.Direction = vehicle.Direction.Rotated(3).Normalized;
            _battle.CharacterSystem.GetCharacterControl(vehicle.CharacterId)!.TargetMovePoint += vehicle.Direction * 0.25f;

            var target = _battle.CharacterSystem.Characters.FirstOrDefault(other => other.TeamIndex != vehicle.TeamIndex);
            // There may be no enemy: on tick 0 the first driver spawns before the others and aims
            // straight ahead.
            var aim = target == null ? vehicle.Direction : target.Position - vehicle.Position;
            // Adding the driver number spreads the shots: driver 1 fires on ticks 14, 29 and so
            // on, driver 10 on 5, 20 and so on. With ten drivers and a period of 15, no two fire
            // in the same tick.
            if ((tick + driver) % TicksBetweenShots == 0)
                _battle.AmmoSystem.CreateAmmo(vehicle, vehicle.Position, vehicle.Position + aim, opponent.OrvaneAmmoConfig!);

            // Spreads the abilities evenly over the period: driver 10 acts on tick 0, driver 9 on
            // 15 and driver 1 on 135. These ticks are multiples of 15, on which no driver fires a
            // shot.
            if ((tick + driver * TicksBetweenShots) % TicksBetweenAbilities == 0)
                UseAbility(vehicle, aim);
        }

        // Runs after all drivers have acted, so both worlds enter the update with the same
        // directions and move targets. Positions are not copied; the shadows do their own moving.
        foreach (var (character, shadow) in _shadows)
        {
            shadow.Health = int.MaxValue; // a shadow dies only with its character
            shadow.Direction = character.Direction;
            _shadow.CharacterSystem.GetCharacterControl(shadow.CharacterId)!.TargetMovePoint =
                _battle.CharacterSystem.GetCharacterControl(character.CharacterId)!.TargetMovePoint;
        }
    }

    /// <summary>Spawns the driver's vehicle with the next ability in turn, so that all abilities are exercised.</summary>
    private Character Spawn(byte driver, BattleOpponent opponent)
    {
        var vehicle = Application.Get<VehicleConfigStorage>().GetConfig(opponent.VehicleSlot.VehicleConfigId)!;
        // The counter is shared by all drivers, so the first ten lives take abilities 0 to 9 and
        // the 19th starts again at 0. The identifier is set before the character is created.
        vehicle.AbilityIdentifier = (AbilityConfig.Identifier)(_lives++ % Abilities);
        return AddCharacter(_battle, opponent.OrvaneCharacterConfig!, driver, opponent.TeamIndex, RandomPosition());
    }

    private void UseAbility(Character vehicle, Vector2 aim)
    {
        var abilities = _battle.GetSystem<AbilitySystem>()!;
        var ability = abilities.GetAbilityByCharacterId(vehicle.CharacterId)!;
        // Charging first makes the ability ready now, whatever charge the vehicle has gathered.
        abilities.ChargeAbility(vehicle);
        // Abilities aimed at a position get the whole offset to the target, others only its
        // direction: (3, 4) becomes (0.6, 0.8).
        abilities.ActivateAbility(vehicle.CharacterId, ability.CurrentAbilityConfig.Aim == AimType.Position ? aim : aim.Normalized);
    }

    private Vector2 RandomPosition() => new(_random.Range(-12f, 12f), _random.Range(-12f, 12f));

    /// <summary>
    /// Creates plain characters marked as vehicles, without looking up a vehicle config as the
    /// battle's factory does.
    /// </summary>
    private sealed class ShadowFactory : ICharacterFactory
    {
        public Character Create(CharacterConfig config) => new(config) { CharacterType = CharacterType.Vehicle };
    }
}
