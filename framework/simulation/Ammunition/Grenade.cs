using Vek.Core.Json;

namespace Vek.Simulation.Ammunition;

/// <summary>Config of a grenade, which flies over everything and explodes at its aim point. With a trigger, it is a mine.</summary>
[Serializable]
[JsonType("GrenadeConfig")]
public sealed class GrenadeConfig : AmmoConfig
{
    /// <summary>Seconds until the explosion, from landing or, for a mine, from being triggered.</summary>
    public float ExplosionDelay { get; set; }

    /// <summary>Seconds from landing until a mine is armed.</summary>
    public float TriggerDelay { get; set; }

    /// <summary>When true, the grenade explodes only when an enemy comes near.</summary>
    public bool ExplosionTrigger { get; set; }

    /// <summary>The number of damage ticks after the explosion, or 0 for no damage over time.</summary>
    public int DamageOverTimeCount { get; set; }

    public int DamageOverTimeValue { get; set; }

    /// <summary>Seconds between damage ticks.</summary>
    public float DamageOverTimePeriod { get; set; }

    /// <summary>When true, each victim has its own damage timer, which starts when it enters the area.</summary>
    public bool DamageOverTimePersonal { get; set; }

    /// <summary>Seconds after which clients remove the grenade's view.</summary>
    public float LifeMaxTime { get; set; } = 30;
}

public sealed class Grenade(short ammoId, GrenadeConfig config) : Ammo(ammoId, config)
{
    /// <summary>Seconds from creation to landing.</summary>
    public float LandingAfter { get; set; }

    /// <summary>Seconds from creation to the explosion. Not meaningful for a mine.</summary>
    public float ExplosionAfter { get; set; }

    /// <summary>True once the countdown to the explosion has started.</summary>
    public bool Triggered { get; set; }

    public GrenadeConfig GrenadeConfig { get; } = config;
}
