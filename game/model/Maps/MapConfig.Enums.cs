/*
 * Pairs a number for each battle map with its text name for JSON; a new member also needs an arm
 * in GetMapScene, which otherwise throws.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Maps;

public partial class MapConfig
{
    /// <summary>The battle maps. The values 0 to 3 are unused.</summary>
    [JsonConverter(typeof(EnumNameConverter))]
    public enum Identifier : short
    {
        /// <summary>
        /// Not the default: an unset Identifier is 0, which matches no member, and GetMapScene
        /// throws for both.
        /// </summary>
        [EnumMember(Value = "undefined")]
        Undefined = -1,

        [EnumMember(Value = "map_tutorial_controls")]
        TutorialControls = 4,

        [EnumMember(Value = "map_control_sectors_01")]
        ControlSectors01 = 5,

        [EnumMember(Value = "map_control_sectors_02")]
        ControlSectors02 = 6,

        /// <summary>
        /// Its scene ends in "_01", not "_1", so GetMapScene can't build scene names from these
        /// strings.
        /// </summary>
        [EnumMember(Value = "map_tank_demo_1")]
        Trial = 7,

        [EnumMember(Value = "map_team_death_match_01")]
        TeamDeathMatch01 = 8,

        [EnumMember(Value = "map_battle_royal_01")]
        BattleRoyal01 = 9,

        [EnumMember(Value = "map_control_sectors_tutorial")]
        ControlSectorsTutorial = 10,

        [EnumMember(Value = "map_battle_io_01")]
        BattleIO01 = 11,
    }
}
