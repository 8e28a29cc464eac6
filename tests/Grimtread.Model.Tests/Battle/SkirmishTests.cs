/*
 * Plays a whole battle between two teams of three random drivers and checks that the random seed
 * alone decides its course. Fight sets up the battle and, on each tick, lets Drive respawn, steer
 * and fire for each player before the world advances. It returns a text snapshot for every 30th
 * tick, and the test compares these between runs.
 */
using System.Globalization;
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Regeneration;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Vehicles;
using Vek.Testing;

namespace Grimtread.Model.Tests.Battle;

public sealed class SkirmishTests
{
    private const int Ticks = 1800; // a minute

    [Fact]
    public void The_same_seed_gives_the_same_battle()
    {
        using var log = new LogCapture();
        var first = Fight(seed: 7);

        Assert.Equal(first, Fight(seed: 7));
        // The last snapshot is enough here, since differences build up over the battle.
        Assert.NotEqual(first[^1], Fight(seed: 8)[^1]);
        Assert.Empty(log.Errors);
    }

    /// <summary>Two teams of simple drivers around a wall, each with another ability. Tells how it stands every second.</summary>
    private static List<string> Fight(int seed)
    {
        AbilityConfig[] abilities =
        [
            new AbilityMinesConfig { Damage = 200 },
            new AbilityLeapConfig { Damage = 150, AimRadius = 3 },
            new AbilityShotgunConfig { Damage = 80 },
            new AbilityStealthConfig { Damage = 120, Lifetime = 4 },
            new AbilityNapalmConfig { Speed = 12, PeriodicDamageValue = 30, PeriodicDamageCount = 5, PeriodicDamagePeriod = 0.5f },
            new AbilityFireWallConfig { Damage = 40 },
        ];
        using var battle = new TestBattle();
        // Must come after the TestBattle constructor, which reseeds the same shared generator with
        // 1 and would undo this seed.
        Random.Instance.Reseed(seed);
        battle.AddWall(0, 0, width: 12, height: 3);
        // ToList matters: a lazy sequence would add six new players each time the loop below goes
        // through it.
        var players = abilities.Select((ability, i) => battle.AddPlayer(
            team: (byte)(i % 2), new VehicleConfig { Health = 1000, AmmoDamage = 100, AmmoWidth = 0.5f }, ability)).ToList();
        battle.Start();

        var story = new List<string>();
        var lives = 0;
        for (var tick = 0; tick < Ticks; tick++)
        {
            foreach (var player in players)
                Drive(player);

            battle.Tick();
            if (tick % 30 == 0)
                story.Add($"{lives} lives: " + string.Join(", ", battle.World.CharacterSystem.Characters.Select(character =>
                    string.Create(CultureInfo.InvariantCulture, $"{character.CharacterId} {character.Health} {character.Position}"))));
        }

        // Lives include the six first spawns, so more than 12 means at least seven respawns.
        // Without this check, a battle in which nobody met could pass.
        Assert.True(lives > 2 * players.Count, story[^1]); // they really fought
        return story;

        void Drive(TestBattle.Player player)
        {
            var vehicle = battle.System<VehicleSystem>().GetVehicleByOwner(player.Owner.OwnerId);
            if (vehicle == null)
            {
                lives++;
                vehicle = battle.Spawn(player, Random.Instance.Range(-10f, 10f), player.Info.TeamIndex == 0 ? -8 : 8);
                // Healing is enabled by character id, and a respawned vehicle gets a new one, so
                // this is repeated for each life.
                battle.System<HealthRegenerationSystem>().EnableHeal(vehicle.CharacterId);
            }

            vehicle.Direction = vehicle.Direction.Rotated(Random.Instance.Range(-20f, 20f)).Normalized;
            // The factor is the tick length in seconds, which keeps a step within the vehicle's
            // top speed.
            var place = vehicle.Position + vehicle.Direction * (vehicle.MaxSpeed * 0.033f);
            battle.Move(vehicle, Math.Clamp(place.x, -12, 12), Math.Clamp(place.y, -12, 12));

            // Takes the first opponent in the system's list, not the nearest. There is none at the
            // start, when only the first player has spawned.
            var enemy = battle.System<VehicleSystem>().Vehicles.FirstOrDefault(other => other.TeamIndex != vehicle.TeamIndex);
            if (enemy == null)
                return;

            if (Random.Instance.Range(0, 20) == 0)
                battle.Shoot(vehicle, enemy.Position.x, enemy.Position.y);

            var way = enemy.Position - vehicle.Position;
            battle.System<AbilitySystem>().ActivateAbility(vehicle.CharacterId, way);
        }
    }
}
