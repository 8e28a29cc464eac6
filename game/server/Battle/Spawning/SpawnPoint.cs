using Grimtread.Model.Maps;
using Vek.Core.Geometry;
using Vek.Simulation.Characters;

namespace Grimtread.Server.Battle.Spawning;

/// <summary>A position on the battle plane with a unit facing direction.</summary>
public readonly record struct SpawnPoint(Vector2 Position, Vector2 Direction)
{
    /// <param name="angle">Degrees, counter-clockwise; 0 faces up the map.</param>
    public SpawnPoint(Vector2 position, float angle)
        : this(position, ConvertDirection(angle))
    {
    }

    public SpawnPoint(MapConfig.SpawnPoint point)
        : this(new Vector2(point.X, point.Y), point.Angle)
    {
    }

    /// <summary>The spawn point that is used when a search finds no other.</summary>
    public static SpawnPoint Default => new(Vector2.Zero, Vector2.Right);

    public static Vector2 ConvertDirection(float angle) => Vector2.Up.Rotated(angle);

    /// <summary>Describes a character at this point with full health and a generated id.</summary>
    public CharacterSystem.CharacterDesc Describe(CharacterConfig config, byte ownerId, byte teamIndex, float damageMultiplier) => new()
    {
        GenerateCharacterId = true,
        OwnerId = ownerId,
        Position = Position,
        Direction = Direction,
        Health = config.MaxHealth,
        TeamIndex = teamIndex,
        CharacterConfig = config,
        DamageMultiplier = damageMultiplier,
    };
}
