/*
 * Puts a GameWorld on a fake clock, so that a test decides how much time lies between updates.
 * Pass only advances the clock, while Tick also updates the world after each advance. The clock is
 * replaced through a static call, so Dispose must run to put the normal one back.
 */
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Characters;
using Vek.Simulation.World;

namespace Vek.Simulation.Tests.World;

/// <summary>A game world on a manually stepped clock.</summary>
internal sealed class Battlefield : IDisposable
{
    public const int TickMilliseconds = 33;

    private readonly FakeTimeProvider _time = new(DateTimeOffset.UnixEpoch.AddYears(55));

    public Battlefield()
    {
        // Comes before the world is made, so that nothing in it starts from the real time.
        Clock.Replace(_time);
        World = new GameWorld { CharacterSystem = { CharacterFactory = new FactoryOf(CharacterType.Vehicle) } };
        // The first update has a step of 0; the next one measures from here.
        World.Update();
    }

    public GameWorld World { get; }

    public void Dispose() => Clock.Reset();

    public void Pass(int milliseconds) => _time.Advance(TimeSpan.FromMilliseconds(milliseconds));

    /// <summary>
    /// Tick(60) makes 60 steps of 33 ms, 1.98 seconds in all, where one Pass of that length and an
    /// update would make a single long step.
    /// </summary>
    public void Tick(int count = 1, int milliseconds = TickMilliseconds)
    {
        for (var i = 0; i < count; i++)
        {
            Pass(milliseconds);
            World.Update();
        }
    }

    /// <summary>Adds a vehicle with 100 health, 2 units wide and 3 long, facing +y.</summary>
    public Character AddVehicle(Vector2 position, byte ownerId = 1, byte teamIndex = 1)
    {
        var config = new CharacterConfig { ConfigId = 1, Speed = 10, Size = new Vector2(2, 3), MaxHealth = 100 };
        return World.CharacterSystem.CreateCharacter(Describe(config, position, ownerId, teamIndex))!;
    }

    public static CharacterSystem.CharacterDesc Describe(
        CharacterConfig config, Vector2 position, byte ownerId = 1, byte teamIndex = 1) => new()
        {
            GenerateCharacterId = true,
            OwnerId = ownerId,
            TeamIndex = teamIndex,
            Position = position,
            Direction = Vector2.Up,
            Health = config.MaxHealth,
            CharacterConfig = config,
            DamageMultiplier = 1,
        };

    public sealed class FactoryOf(CharacterType type) : ICharacterFactory
    {
        public Character Create(CharacterConfig config) => new(config) { CharacterType = type };
    }
}
