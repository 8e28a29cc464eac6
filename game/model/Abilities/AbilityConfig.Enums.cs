/*
 * Identifies abilities by a number in code and by an EnumMember text for serialization.
 * AbilityConfig uses the identifier as its dictionary key, so both sides must stay stable and
 * unique.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Abilities;

public partial class AbilityConfig
{
    /// <summary>The abilities; each has its own config class.</summary>
    [JsonConverter(typeof(EnumNameConverter))]
    public enum Identifier : short
    {
        /// <summary>
        /// Negative because 0 is taken by Mines, which is therefore what an Identifier that was
        /// never set reads as.
        /// </summary>
        [EnumMember(Value = "undefined")]
        Undefined = -1,

        [EnumMember(Value = "perk_lm")]
        Mines = 0,

        [EnumMember(Value = "perk_turret")]
        Turret = 1,

        /// <summary>
        /// Differs from the JsonType of the matching config class, perk_air_strike_config, so one
        /// text cannot be derived from the other.
        /// </summary>
        [EnumMember(Value = "perk_airstrike")]
        AirStrike = 2,

        [EnumMember(Value = "perk_napalm")]
        Napalm = 3,

        [EnumMember(Value = "perk_d")]
        Dash = 4,

        [EnumMember(Value = "perk_fb")]
        FlashBang = 5,

        [EnumMember(Value = "perk_rs")]
        RocketStrike = 6,

        [EnumMember(Value = "perk_fw")]
        FireWall = 7,

        [EnumMember(Value = "perk_piercingstrike")]
        PiercingStrike = 8,

        [EnumMember(Value = "perk_sg")]
        SmokeGrenade = 9,

        [EnumMember(Value = "perk_trackedmine")]
        TrackedMine = 10,

        [EnumMember(Value = "perk_stealth")]
        Stealth = 11,

        [EnumMember(Value = "perk_shtg")]
        Shotgun = 12,

        [EnumMember(Value = "perk_pl")]
        Pollution = 13,

        [EnumMember(Value = "perk_doublerocket")]
        DoubleRocket = 14,

        [EnumMember(Value = "perk_knockoutstrike")]
        KnockOutStrike = 15,

        /// <summary>
        /// The text says jump where the member says Leap, so a search for one misses the other.
        /// </summary>
        [EnumMember(Value = "perk_jump")]
        Leap = 16,

        [EnumMember(Value = "perk_chainlightning")]
        ChainLightning = 17,
    }
}
