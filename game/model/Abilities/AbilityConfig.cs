using Grimtread.Model.Rules;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Vek.Core.Configuration;
using Vek.Core.Json;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Entities;

namespace Grimtread.Model.Abilities;

/// <summary>The settings common to all abilities; subclasses add their own. Distances are in units of the battle plane.</summary>
[Serializable]
[JsonType("ability_config")]
public partial class AbilityConfig : BaseEntityConfig
{
    [DictionaryKey]
    public Identifier ConfigId { get; set; }

    /// <summary>Accepted, but unused.</summary>
    [JsonProperty("price")]
    public int Price { get; set; }

    /// <summary>Accepted, but unused.</summary>
    [JsonProperty("upgrade_description")]
    public string? UpgradeDescription { get; set; }

    /// <summary>Ability power that one use costs.</summary>
    [JsonProperty("power_required")]
    public float PowerRequired { get; set; } = 5;

    /// <summary>Multiplier on the power gained from the ability's own damage.</summary>
    [JsonProperty("power_multipliyer")]
    public float PowerMultiplier { get; set; } = 0.5f;

    [JsonProperty("aim_type")]
    public AimType Aim { get; set; }

    [JsonProperty("aim_radius")]
    public float AimRadius { get; set; } = 1;

    [JsonProperty("aim_width")]
    public float AimWidth { get; set; } = 1;

    /// <summary>The range within which auto-aim finds a target.</summary>
    [JsonProperty("auto_aim_range")]
    public float AutoAimRange { get; set; } = 25;

    [JsonProperty("range_min")]
    public float MinRange { get; set; }

    [JsonProperty("range_max")]
    public float MaxRange { get; set; } = 10;

    /// <summary>Angle of the aim cone in degrees.</summary>
    [JsonProperty("aim_cone_angle")]
    public float AimConeAngle { get; set; } = 30;

    /// <summary>Fraction of the aim cone that is cut off at its tip.</summary>
    [JsonProperty("cut_ratio")]
    public float CutRatio { get; set; } = 0.3f;

    /// <summary>Length by which the aim indicator extends past the range, in units.</summary>
    [JsonProperty("aim_extension")]
    public float AimExtension { get; set; }

    /// <summary>Whether the aim follows the vehicle while the ability is in use.</summary>
    [JsonProperty("aim_follow")]
    public bool AimFollow { get; set; }

    [JsonProperty("damage")]
    public int Damage { get; set; }

    /// <summary>Accepted, but unused.</summary>
    [JsonProperty("regen_value")]
    public float RegenValue { get; set; }

    /// <summary>Whether auto-aim targets allies.</summary>
    [JsonProperty("friendly_auto_aim")]
    public bool FriendlyAutoAim { get; set; }

    [JsonProperty("joystick_smoothness")]
    public float JoystickSmoothness { get; set; } = 0.6f;

    /// <summary>The joystick's dead zone, as a fraction of its travel.</summary>
    [JsonProperty("death_area")]
    public float DeathArea { get; set; } = 0.3f;

    [JsonProperty("radius_expansion")]
    public float RadiusExpansion { get; set; } = 1.05f;

    [JsonProperty("radius_extension")]
    public float RadiusExtension { get; set; }

    public override int EntityConfigId { get; set; } = 3;

    /// <summary>Whether water and low obstacles, which shots pass over, stop the ability.</summary>
    [JsonIgnore]
    public virtual bool StaysOnGround => false;

    private protected static float LockTime => GameConfigStorage.ConfigModel.Shooting.Locktime;

    /// <summary>Creates the config of the ammunition that the ability fires, or returns null if it fires none.</summary>
    internal virtual AmmoConfig? CreateAmmoConfig() => null;

    /// <summary>Creates the config of the ammunition that the ability's shot leaves behind, or returns null.</summary>
    internal virtual AmmoConfig? CreateSpecialAmmoConfig() => null;

    /// <summary>Creates the config of the turret or mine that the ability spawns, or returns null.</summary>
    internal virtual CharacterConfig? CreateCharacterConfig() => null;
}
