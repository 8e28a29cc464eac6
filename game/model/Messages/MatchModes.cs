/*
 * Defines the mode, modifier and team size of a battle, with the network parameters that carry
 * them. Each enum member has a number and a text name: the params work with the number, while JSON
 * goes through EnumNameConverter. Both ends of a connection must agree on the numbers, so a new
 * member needs an unused one and existing ones should stay as they are.
 */
using System.ComponentModel;
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vek.Core.Json;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

/// <summary>What a battle is about.</summary>
[JsonConverter(typeof(EnumNameConverter))]
public enum GameMode : short
{
    /// <summary>
    /// Undefined is -1 because 0 is a real mode. A GameMode field that is never assigned is
    /// therefore ResourceHunting, not Undefined.
    /// </summary>
    [EnumMember(Value = "undefined")]
    Undefined = -1,

    [EnumMember(Value = "resource_hunting")]
    ResourceHunting = 0,

    [EnumMember(Value = "base_destroy")]
    BaseDestroy = 1,

    [EnumMember(Value = "tutorial")]
    Tutorial = 2,

    [EnumMember(Value = "convoy")]
    Convoy = 4,

    [EnumMember(Value = "trial")]
    Trial = 5,

    [EnumMember(Value = "control_points")]
    ControlPoints = 7,

    [EnumMember(Value = "team_deathmatch")]
    TeamDeathmatch = 10,

    [EnumMember(Value = "control_sectors")]
    ControlSectors = 11,

    [EnumMember(Value = "control_sectors_tutorial")]
    ControlSectorsTutorial = 12,

    [EnumMember(Value = "battle_royal")]
    BattleRoyal = 13,

    [EnumMember(Value = "battle_royal_tutorial")]
    BattleRoyalTutorial = 14,

    [EnumMember(Value = "battle_io")]
    BattleIO = 15,

    [EnumMember(Value = "battle_io_tutorial")]
    BattleIOTutorial = 16,
}

/// <summary>What a battle has on top of its mode.</summary>
[JsonConverter(typeof(EnumNameConverter))]
public enum GameModifier : byte
{
    /// <summary>
    /// Here Undefined is 0, so an unassigned modifier is Undefined, unlike an unassigned GameMode.
    /// </summary>
    [EnumMember(Value = "undefined"), Description("undefined")]
    Undefined = 0,

    [EnumMember(Value = "npc_assistant"), Description("npc_assistant")]
    NpcAssistant = 1,

    [EnumMember(Value = "npc_boss"), Description("npc_boss")]
    NpcBoss = 2,

    /// <summary>
    /// The numbers run in groups by name: npc from 1, area from 10 and item from 20.
    /// </summary>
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

/// <summary>How many players find a battle together.</summary>
[JsonConverter(typeof(EnumNameConverter))]
public enum TeamMode : byte
{
    [EnumMember(Value = "undefined")]
    Undefined = 0,

    [EnumMember(Value = "single")]
    Single = 1,

    [EnumMember(Value = "couple")]
    Couple = 2,

    /// <summary>
    /// The value is 4, not 3, so a player count can't be cast to TeamMode, nor the reverse.
    /// </summary>
    [EnumMember(Value = "triple")]
    Triple = 4,
}

public sealed class GameModeParam(bool isOptional) : GenericShortParam<GameMode>(GameMode.Undefined, isOptional)
{
    /// <summary>
    /// A true parameterless constructor also satisfies a generic new() constraint, which a
    /// constructor with an optional argument does not.
    /// </summary>
    public GameModeParam()
        : this(false)
    {
    }
}

/// <summary>
/// The enum is a byte but travels through a short param, as the mode does.
/// </summary>
public sealed class GameModifierParam(bool isOptional) : GenericShortParam<GameModifier>(GameModifier.Undefined, isOptional)
{
    public GameModifierParam()
        : this(false)
    {
    }
}

/// <summary>Single until it is cleaned, then Undefined.</summary>
public sealed class TeamModeParam(bool isOptional) : GenericShortParam<TeamMode>(TeamMode.Single, isOptional)
{
    public TeamModeParam()
        : this(false)
    {
    }
}
