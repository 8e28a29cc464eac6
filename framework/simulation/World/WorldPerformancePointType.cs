using System.ComponentModel;

namespace Vek.Simulation.World;

/// <summary>The sections of a battle tick that the performance meter can profile.</summary>
public enum WorldPerformancePointType : byte
{
    [Description("battle_update")]
    BattleUpdate = 100,

    [Description("battle_world_update")]
    BattleWorldUpdate = 101,

    [Description("battle_world_ammo_update")]
    BattleAmmoUpdate = 102,

    [Description("battle_world_character_update")]
    BattleCharacterUpdate = 103,
}
