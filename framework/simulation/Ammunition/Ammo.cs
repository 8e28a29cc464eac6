using Vek.Core.Collections;
using Vek.Core.Geometry;

namespace Vek.Simulation.Ammunition;

/// <summary>The state of one shot in flight. Used on both the server and the clients.</summary>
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

    /// <summary>Game-specific data with byte keys.</summary>
    public DataTable? ExtendedUserData { get; set; }

    public string? UserData { get; set; }

    /// <summary>The shot's index within its volley.</summary>
    public byte ShotIndex { get; set; }

    /// <summary>False once the shot has ended. It is removed from the world on the next tick.</summary>
    public bool IsAlive { get; set; }

    /// <summary>The shooter's damage multiplier at the time of firing.</summary>
    public float DamageMultiplier { get; set; }

    public int DamageAdder { get; set; }

    /// <summary>Creation time as a server timestamp in milliseconds. Only set by the ammo types that need it.</summary>
    public long CreationTimestamp { get; set; }

    public int Damage => (int)MathF.Round(DamageMultiplier * AmmoConfig.Damage, MidpointRounding.ToEven) + DamageAdder;

    public byte DamageType => AmmoConfig.DamageType;

    /// <summary>Initializes a shot to fly from a position toward the aim point, up to its range.</summary>
    public void Setup(in ShotParameters shot)
    {
        var direction = (shot.AimPoint - shot.Position).Normalized;
        OwnerCharacterId = shot.OwnerCharacterId;
        OwnerId = shot.OwnerId;
        DamageAdder = shot.DamageAdder;
        DamageMultiplier = shot.DamageMultiplier;
        Velocity = direction * shot.Config.Speed;
        StartPosition = shot.Position;
        Position = shot.Position;
        FinishPosition = shot.Position + direction * shot.Config.Range;
        AimPoint = shot.AimPoint;
        UserData = shot.UserData;
        ExtendedUserData = shot.ExtendedUserData;
        ShotIndex = shot.ShotIndex;
        IsAlive = true;
    }
}
