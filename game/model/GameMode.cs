using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model;

[JsonConverter(typeof(EnumNameConverter))]
public enum GameMode : short
{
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
