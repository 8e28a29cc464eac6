using Vek.Core.Json;

namespace Vek.Simulation.Ammunition;

/// <summary>Flies over everything and explodes around its aim point. With a trigger it is a mine.</summary>
[Serializable]
[JsonType("GrenadeConfig")]
public sealed class GrenadeConfig : AmmoConfig
{
    /// <summary>Seconds from landing to the explosion; of a mine, from the moment when it is triggered.</summary>
    public float ExplosionDelay { get; set; }

    /// <summary>Seconds after landing in which a mine notices nobody.</summary>
    public float TriggerDelay { get; set; }

    /// <summary>Explodes only when an enemy comes near.</summary>
    public bool ExplosionTrigger { get; set; }

    /// <summary>How often the place hurts again after the explosion; 0 when it does not.</summary>
    public int DamageOverTimeCount { get; set; }

    public int DamageOverTimeValue { get; set; }

    /// <summary>Seconds.</summary>
    public float DamageOverTimePeriod { get; set; }

    /// <summary>The period runs for each victim from when it came in, not for all at once.</summary>
    public bool DamageOverTimePersonal { get; set; }

    /// <summary>Seconds after which clients no longer show it.</summary>
    public float LifeMaxTime { get; set; } = 30;
}

public sealed class Grenade(short ammoId, GrenadeConfig config) : Ammo(ammoId, config)
{
    /// <summary>Seconds from its creation.</summary>
    public float LandingAfter { get; set; }

    /// <summary>Seconds from its creation; says nothing about a mine.</summary>
    public float ExplosionAfter { get; set; }

    /// <summary>The explosion is on its way.</summary>
    public bool Triggered { get; set; }

    public GrenadeConfig GrenadeConfig { get; } = config;
}
