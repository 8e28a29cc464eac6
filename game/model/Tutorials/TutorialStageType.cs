/*
 * Defines the string and number forms of a player's tutorial stage and of the tutorial battle's
 * mode. Each member has an explicit number next to its string, so inserting a member between two
 * others doesn't renumber the rest. Both enums name the same JSON converter.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Tutorials;

/// <summary>A new player's tutorial progress: through the first battle, then through the lobby.</summary>
[JsonConverter(typeof(EnumNameConverter))]
public enum TutorialStageType
{
    /// <summary>
    /// Also the default of an unset field, since its value is 0.
    /// </summary>
    [EnumMember(Value = "moving")]
    Moving = 0,

    [EnumMember(Value = "aiming_attack")]
    AimingAttack = 1,

    [EnumMember(Value = "pickup_boosters")]
    PickupBoosters = 2,

    [EnumMember(Value = "boss_attack")]
    BossAttack = 3,

    [EnumMember(Value = "metal_grab")]
    MetalGrab = 4,

    [EnumMember(Value = "moving_to_hiding")]
    MovingToHiding = 5,

    [EnumMember(Value = "hiding")]
    Hiding = 6,

    [EnumMember(Value = "auto_attack")]
    AutoAttack = 7,

    [EnumMember(Value = "moving_to_ability")]
    MovingToAbility = 8,

    [EnumMember(Value = "ability")]
    Ability = 9,

    /// <summary>
    /// Skipping has its own value, 10, apart from 11 for completing, so a stored stage can tell the
    /// two apart.
    /// </summary>
    [EnumMember(Value = "skip_battle_tutorial")]
    SkipBattleTutorial = 10,

    [EnumMember(Value = "complete_battle_tutorial")]
    CompleteBattleTutorial = 11,

    [EnumMember(Value = "first_battle_completed")]
    FirstBattleCompleted = 12,

    [EnumMember(Value = "renaming")]
    Renaming = 13,

    [EnumMember(Value = "completed")]
    Completed = 14,
}

/// <summary>The mode of the tutorial battle.</summary>
[JsonConverter(typeof(EnumNameConverter))]
public enum TutorialType
{
    [EnumMember(Value = "base_destroy")]
    BaseDestroy = 0,
}
