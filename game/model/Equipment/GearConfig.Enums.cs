/*
 * Supplies the ids, rarities and slots that a GearConfig refers to, with the EnumMember strings as
 * their names in JSON. The numbers matter too, because a property that the JSON leaves out keeps
 * the member with value 0.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Equipment;

public partial class GearConfig
{
    /// <summary>
    /// The names are grouped by slot: 1 to 5 are body, 6 to 11 cannon and 12 to 16 engine. The slot
    /// itself comes from GearConfig.Slot, so a new piece needs both to agree.
    /// </summary>
    [JsonConverter(typeof(EnumNameConverter))]
    public enum Identifier
    {
        [EnumMember(Value = "none")]
        Undefined = 0,

        [EnumMember(Value = "gear_body_tempered")]
        GearBodyTempered = 1,

        [EnumMember(Value = "gear_body_cimmerite")]
        GearBodyCimmerite = 2,

        [EnumMember(Value = "gear_body_corundum")]
        GearBodyCorundum = 3,

        [EnumMember(Value = "gear_body_sandwich")]
        GearBodySandwich = 4,

        [EnumMember(Value = "gear_body_reflective")]
        GearBodyReflective = 5,

        [EnumMember(Value = "gear_cannon_ramer")]
        GearCannonRamer = 6,

        [EnumMember(Value = "gear_cannon_rifling")]
        GearCannonRifling = 7,

        [EnumMember(Value = "gear_cannon_ammunition")]
        GearCannonAmmunition = 8,

        [EnumMember(Value = "gear_cannon_cassette")]
        GearCannonCassette = 9,

        [EnumMember(Value = "gear_cannon_pressure")]
        GearCannonPressure = 10,

        [EnumMember(Value = "gear_cannon_smoothbore")]
        GearCannonSmoothbore = 11,

        [EnumMember(Value = "gear_engine_hardened")]
        GearEngineHardened = 12,

        [EnumMember(Value = "gear_engine_rangefinder")]
        GearEngineRangefinder = 13,

        [EnumMember(Value = "gear_engine_turbocharger")]
        GearEngineTurbocharger = 14,

        [EnumMember(Value = "gear_engine_gasturbine")]
        GearEngineGasturbine = 15,

        [EnumMember(Value = "gear_engine_gearbox")]
        GearEngineGearbox = 16,
    }

    /// <summary>
    /// Numbered one higher than the commanders' rarities, so don't cast between the two: 1 is
    /// Regular here but Improved there.
    /// </summary>
    [JsonConverter(typeof(EnumNameConverter))]
    public enum RarityType
    {
        /// <summary>
        /// The zero value, so a piece without a rarity in its JSON can be told from a regular one.
        /// </summary>
        [EnumMember(Value = "undefined")]
        Undefined = 0,

        [EnumMember(Value = "regular")]
        Regular = 1,

        [EnumMember(Value = "improved")]
        Improved = 2,

        [EnumMember(Value = "signature")]
        Signature = 3,
    }

    /// <summary>A vehicle's gear slots, which hold one piece each.</summary>
    [JsonConverter(typeof(EnumNameConverter))]
    public enum SlotType
    {
        /// <summary>
        /// Also what a piece gets if its JSON names no slot.
        /// </summary>
        [EnumMember(Value = "body")]
        Body = 0,

        [EnumMember(Value = "cannon")]
        Cannon = 1,

        [EnumMember(Value = "engine")]
        Engine = 2,
    }
}
