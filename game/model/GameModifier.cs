using System.ComponentModel;
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model;

/// <summary>An extra rule that a battle has on top of its mode.</summary>
[JsonConverter(typeof(EnumNameConverter))]
public enum GameModifier : byte
{
    [EnumMember(Value = "undefined"), Description("undefined")]
    Undefined = 0,

    [EnumMember(Value = "npc_assistant"), Description("npc_assistant")]
    NpcAssistant = 1,

    [EnumMember(Value = "npc_boss"), Description("npc_boss")]
    NpcBoss = 2,

    [EnumMember(Value = "area_bombardment"), Description("area_bombardment")]
    AreaBombardment = 10,

    [EnumMember(Value = "area_healing"), Description("area_healing")]
    AreaHealing = 11,

    [EnumMember(Value = "area_acceleration"), Description("area_acceleration")]
    AreaAcceleration = 12,

    [EnumMember(Value = "item_rage"), Description("item_rage")]
    ItemRage = 20,

    [EnumMember(Value = "item_charging"), Description("item_charging")]
    ItemCharging = 21,

    [EnumMember(Value = "item_healing"), Description("item_healing")]
    ItemHealing = 22,

    [EnumMember(Value = "item_acceleration"), Description("item_acceleration")]
    ItemAcceleration = 23,
}
