using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Core.Time;

namespace Vek.Simulation.Characters;

/// <summary>
/// The state of an object with health on the battle plane, such as a vehicle, turret or chest. Authoritative on the server and replicated
/// on the clients.
/// </summary>
public class Character
{
    /// <param name="config">If null, an error is logged and the character has no size, speed or health.</param>
    public Character(CharacterConfig? config)
    {
        if (config == null)
            Log.Error("config is null");

        Config = config ?? new CharacterConfig();
    }

    public CharacterConfig Config { get; }

    /// <summary>The last position received from the server. Client only.</summary>
    public Vector2 ServerPosition { get; set; }

    public CharacterType CharacterType { get; set; }

    public int CharacterId { get; set; }

    /// <summary>The owner's ID, or 0 for no owner.</summary>
    public byte OwnerId { get; set; }

    /// <summary>The ID of the character that last damaged this one, and gets the kill credit.</summary>
    public int DamagerCharacterId { get; set; }

    public byte DamagerOwnerId { get; set; }

    public byte ReceivedDamageType { get; set; }

    public Vector2 Position { get; set; }

    public Vector2 Direction { get; set; } = Vector2.Up;

    /// <summary>The movement input, with each component from -1 to 1.</summary>
    public Vector2 MoveInput { get; set; }

    public Vector2 Aim { get; set; }

    public bool IsAiming { get; set; }

    /// <summary>The current health. Below 1, the character is removed on the next tick.</summary>
    public int Health { get; set; }

    /// <summary>True if the owner's latency is low enough for its client to move the character locally.</summary>
    public bool Trust { get; set; }

    /// <summary>The latency from the owner's client to the server, in milliseconds.</summary>
    public long Lag { get; set; }

    public byte TeamIndex { get; set; }

    public float SpeedMultiplier { get; set; } = 1;

    public float SpeedAdder { get; set; }

    public float DamageDealingMultiplier { get; set; } = 1;

    public float DamageTakingMultiplier { get; set; } = 1;

    public int DamageAdder { get; set; }

    public float HealthMultiplier { get; set; } = 1;

    public int HealthAdder { get; set; }

    public int Level { get; set; }

    /// <summary>Game-specific data with byte keys.</summary>
    public DataTable UserData { get; } = [];

    /// <summary>Incremented whenever <see cref="UserData"/> is replaced by a server update. Client only.</summary>
    public int UserDataVersion { get; set; }

    /// <summary>The end of the character's invulnerability as a server timestamp in milliseconds, or 0 if it has none.</summary>
    public long ImmortalTillTimestamp { get; set; }

    public Vector2 Size => Config.Size;

    public float MaxSpeed => (Config.Speed + SpeedAdder) * SpeedMultiplier;

    public int MaxHealth => HealthAdder + (int)(HealthMultiplier * Config.MaxHealth);

    public bool IsImmortal => ImmortalTillTimestamp >= TimeInfo.GlobalTimestamp;

    /// <summary>Whether the character may change position instantly without being treated as cheating.</summary>
    public virtual bool CanTeleport => false;
}
