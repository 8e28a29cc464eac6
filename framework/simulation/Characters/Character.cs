using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Core.Time;

namespace Vek.Simulation.Characters;

/// <summary>
/// The state of one body with health on the battle plane: a vehicle, a turret, a chest. The same class on the server, where it is the
/// truth, and on the clients, where it follows.
/// </summary>
public class Character
{
    /// <param name="config">Without one the character exists but is nothing: no size, speed or health.</param>
    public Character(CharacterConfig? config)
    {
        if (config == null)
            Log.Error("config is null");

        Config = config ?? new CharacterConfig();
    }

    public CharacterConfig Config { get; }

    /// <summary>Clients only: where the server saw it last.</summary>
    public Vector2 ServerPosition { get; set; }

    public CharacterType CharacterType { get; set; }

    public int CharacterId { get; set; }

    /// <summary>0 is nobody.</summary>
    public byte OwnerId { get; set; }

    /// <summary>Who hurt it last, and how: who gets the credit when it dies.</summary>
    public int DamagerCharacterId { get; set; }

    public byte DamagerOwnerId { get; set; }

    public byte ReceivedDamageType { get; set; }

    public Vector2 Position { get; set; }

    public Vector2 Direction { get; set; } = Vector2.Up;

    /// <summary>What the owner steers, each component from -1 to 1.</summary>
    public Vector2 MoveInput { get; set; }

    public Vector2 Aim { get; set; }

    public bool IsAiming { get; set; }

    /// <summary>Below 1 the character leaves the world at its next tick.</summary>
    public int Health { get; set; }

    /// <summary>Its owner's client is near enough to move it by itself.</summary>
    public bool Trust { get; set; }

    /// <summary>Milliseconds from its owner's client to the server.</summary>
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

    /// <summary>The game's values, under keys of one byte.</summary>
    public DataTable UserData { get; } = [];

    /// <summary>Clients only: grows whenever the server's values replace the table's.</summary>
    public int UserDataVersion { get; set; }

    /// <summary>Server time until which nothing hurts it, in milliseconds; 0 when it is mortal.</summary>
    public long ImmortalTillTimestamp { get; set; }

    public Vector2 Size => Config.Size;

    public float MaxSpeed => (Config.Speed + SpeedAdder) * SpeedMultiplier;

    public int MaxHealth => HealthAdder + (int)(HealthMultiplier * Config.MaxHealth);

    public bool IsImmortal => ImmortalTillTimestamp >= TimeInfo.GlobalTimestamp;

    /// <summary>May be somewhere else from one moment to the next without having cheated.</summary>
    public virtual bool CanTeleport => false;
}
