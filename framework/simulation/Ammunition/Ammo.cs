using Vek.Core.Collections;
using Vek.Core.Geometry;

namespace Vek.Simulation.Ammunition;

/// <summary>The state of one shot on its way. The same class on the server and on the clients.</summary>
public class Ammo(short ammoId, AmmoConfig config)
{
    public short AmmoId { get; } = ammoId;

    public AmmoConfig AmmoConfig { get; } = config;

    public int OwnerCharacterId { get; set; }

    public byte OwnerId { get; set; }

    public Vector2 Velocity { get; set; }

    public Vector2 Position { get; set; }

    public Vector2 StartPosition { get; set; }

    public Vector2 FinishPosition { get; set; }

    public Vector2 AimPoint { get; set; }

    /// <summary>For the game, under keys of one byte.</summary>
    public DataTable? ExtendedUserData { get; set; }

    public string? UserData { get; set; }

    /// <summary>Which shot of a volley.</summary>
    public byte ShotIndex { get; set; }

    /// <summary>False once it has ended; it leaves the world with the next tick.</summary>
    public bool IsAlive { get; set; }

    /// <summary>The shooter's, as they were when the shot was fired.</summary>
    public float DamageMultiplier { get; set; }

    public int DamageAdder { get; set; }

    /// <summary>Server time in milliseconds, for the kinds that need it.</summary>
    public long CreationTimestamp { get; set; }

    public int Damage => (int)MathF.Round(DamageMultiplier * AmmoConfig.Damage, MidpointRounding.ToEven) + DamageAdder;

    public byte DamageType => AmmoConfig.DamageType;

    /// <summary>Readies a new shot for its flight from the position toward the aim point, as far as it reaches.</summary>
    public void Setup(
        int ownerCharacterId,
        byte ownerId,
        int damageAdder,
        float damageDealingMultiplier,
        Vector2 position,
        Vector2 aimPoint,
        AmmoConfig config,
        string? userData,
        DataTable? extendedUserData,
        byte shotIndex)
    {
        var direction = (aimPoint - position).Normalized;
        OwnerCharacterId = ownerCharacterId;
        OwnerId = ownerId;
        DamageAdder = damageAdder;
        DamageMultiplier = damageDealingMultiplier;
        Velocity = direction * config.Speed;
        StartPosition = position;
        Position = position;
        FinishPosition = position + direction * config.Range;
        AimPoint = aimPoint;
        UserData = userData;
        ExtendedUserData = extendedUserData;
        ShotIndex = shotIndex;
        IsAlive = true;
    }
}
