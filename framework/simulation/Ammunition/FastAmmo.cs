using Newtonsoft.Json;
using Vek.Core.Json;

namespace Vek.Simulation.Ammunition;

/// <summary>Config of ammo that picks its target when fired and can't be dodged.</summary>
[Serializable]
[JsonType("FastAmmoConfig")]
public class FastAmmoConfig : AmmoConfig
{
    /// <summary>When true, the hit is applied immediately instead of after the flight time.</summary>
    public bool IsInstantHit { get; set; }
}

[Serializable]
[JsonType("LaserConfig")]
public sealed class LaserConfig : FastAmmoConfig;

/// <summary>Config of a cone of rays. Charging the weapon can increase its width, range and damage.</summary>
[Serializable]
[JsonType("FlameConfig")]
public sealed class FlameConfig : FastAmmoConfig
{
    public const int MinRaysCount = 4;

    public float StartWidth { get; set; }

    public float FinishWidth { get; set; }

    public int RaysCount { get; set; } = MinRaysCount;

    /// <summary>Server-side limit on the range that a client may claim for a charged shot, or 0 if charging doesn't affect range.</summary>
    [JsonIgnore]
    public float MaxChargedRange { get; set; }

    /// <summary>Server-side limit on the cone angle of a charged shot, in degrees.</summary>
    [JsonIgnore]
    public float MaxChargedAngle { get; set; } = 180;

    /// <summary>Server-side limit on the damage multiplier of a charged shot, or 0 if charging doesn't affect damage.</summary>
    [JsonIgnore]
    public float MaxChargedDamage { get; set; }
}

public abstract class FastAmmo(short ammoId, FastAmmoConfig config) : TargetedAmmo(ammoId, config)
{
    /// <summary>True if the shot will hit something. The target IDs identify what.</summary>
    public bool IsTargetDefined { get; set; }

    public FastAmmoConfig FastAmmoConfig { get; } = config;
}

public sealed class Laser(short ammoId, LaserConfig config) : FastAmmo(ammoId, config);

public sealed class Flame(short ammoId, FlameConfig config) : FastAmmo(ammoId, config)
{
    public FlameConfig FlameConfig { get; } = config;
}

/// <summary>Keys of the charge values in a shot's extended user data. The values are floats claimed by the shooter's client.</summary>
public static class ChargeKeys
{
    public const byte Range = 40;

    /// <summary>The cone angle in degrees.</summary>
    public const byte Angle = 41;

    /// <summary>The damage multiplier, which replaces the shooter's.</summary>
    public const byte Damage = 43;
}
