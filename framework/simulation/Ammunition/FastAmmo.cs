using Vek.Core.Json;

namespace Vek.Simulation.Ammunition;

/// <summary>Decides at the shot what it will hit; nobody gets out of its way.</summary>
[Serializable]
[JsonType("FastAmmoConfig")]
public class FastAmmoConfig : AmmoConfig
{
    /// <summary>The hit does not wait for the flight.</summary>
    public bool IsInstantHit { get; set; }
}

[Serializable]
[JsonType("LaserConfig")]
public sealed class LaserConfig : FastAmmoConfig;

/// <summary>A fan of rays. A gun that charges may widen, lengthen and strengthen it with each shot.</summary>
[Serializable]
[JsonType("FlameConfig")]
public sealed class FlameConfig : FastAmmoConfig
{
    public const int MinRaysCount = 4;

    public float StartWidth { get; set; }

    public float FinishWidth { get; set; }

    public int RaysCount { get; set; } = MinRaysCount;

    /// <summary>The longest range of a charged shot; 0 when charging does not change it. Clients claim no more than this.</summary>
    public float MaxChargedRange { get; set; }

    /// <summary>The widest cone of a charged shot, in degrees.</summary>
    public float MaxChargedAngle { get; set; } = 180;

    /// <summary>How often its damage a charged shot does at most; 0 when charging does not change the damage.</summary>
    public float MaxChargedDamage { get; set; }
}

public abstract class FastAmmo(short ammoId, FastAmmoConfig config) : TargetedAmmo(ammoId, config)
{
    /// <summary>It will hit something; the targets say what.</summary>
    public bool IsTargetDefined { get; set; }

    public FastAmmoConfig FastAmmoConfig { get; } = config;
}

public sealed class Laser(short ammoId, LaserConfig config) : FastAmmo(ammoId, config);

public sealed class Flame(short ammoId, FlameConfig config) : FastAmmo(ammoId, config)
{
    public FlameConfig FlameConfig { get; } = config;
}

/// <summary>Where the extended data of a shot tells how far its gun was charged: floats that the shooter's client claims.</summary>
public static class ChargeKeys
{
    public const byte Range = 40;

    /// <summary>Degrees.</summary>
    public const byte Angle = 41;

    /// <summary>Takes the place of the shooter's damage multiplier.</summary>
    public const byte Damage = 43;
}
