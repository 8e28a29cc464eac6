/*
 * Lists the tutorial's steps with the number and the analytics name of each. Moving points, kills
 * and boosters are spread among the tips, so TutorialEventStepExtensions finds them through
 * tables. Renaming a member leaves analytics as it is, while editing a description changes the
 * reported name.
 */
using System.ComponentModel;

namespace Grimtread.Client.Platform.Analytics;

/// <summary>The steps of the tutorial funnel. A value's description is its name in analytics.</summary>
public enum TutorialEventStep
{
    /// <summary>
    /// Numbering starts at 1, so the enum's default of 0 is no step.
    /// </summary>
    [Description("eula_show")]
    EulaShown = 1,

    [Description("eula_accept")]
    EulaAccepted = 2,

    [Description("tip_hello")]
    GreetingsTip = 3,

    [Description("skip_battle_tutorial")]
    SkipBattleTutorial = 4,

    [Description("tip_move")]
    MovingTip = 5,

    [Description("first_touch")]
    ControlTouched = 6,

    /// <summary>
    /// Points 1 to 3 are 7 to 9, but the fourth is 21; adding an index to 7 would give ShootingTip
    /// for it.
    /// </summary>
    [Description("move_point_01")]
    Achived_1th_MovingPoint = 7,

    [Description("move_point_02")]
    Achived_2nd_MovingPoint = 8,

    [Description("move_point_03")]
    Achived_3rd_MovingPoint = 9,

    [Description("tip_shot")]
    ShootingTip = 10,

    [Description("aim_touch")]
    AimControlTouched = 11,

    /// <summary>
    /// The kills are 12 to 14, then 24, 25 and 30.
    /// </summary>
    [Description("tank_destroyed_1")]
    Destroyed_1th_tank = 12,

    [Description("tank_destroyed_2")]
    Destroyed_2nd_tank = 13,

    [Description("tank_destroyed_3")]
    Destroyed_3rd_tank = 14,

    [Description("tip_pick_up_boosters")]
    PickupBoosters = 15,

    /// <summary>
    /// FromBoosterCounter(1) returns this step.
    /// </summary>
    [Description("booster_taken_1")]
    BoosterTaken_1st = 16,

    [Description("booster_taken_2")]
    BoosterTaken_2nd = 17,

    [Description("booster_taken_3")]
    BoosterTaken_3rd = 18,

    [Description("boss_attack")]
    BossAttack = 19,

    [Description("tip_ammp")]
    ThirdTip = 20,

    /// <summary>
    /// FromPointNumber(3) returns this step, as points count from 0.
    /// </summary>
    [Description("move_point_04")]
    Achived_4th_MovingPoint = 21,

    [Description("tip_forest")]
    ForestTip = 22,

    [Description("move_point_05")]
    Achived_5th_MovingPoint = 23,

    [Description("tank_destroyed_4")]
    Destroyed_4th_tank = 24,

    [Description("tank_destroyed_5")]
    Destroyed_5th_tank = 25,

    [Description("tip_super")]
    SuperTip = 26,

    [Description("move_point_06")]
    Achived_6th_MovingPoint = 27,

    [Description("tip_super_joystic_drag")]
    YellowDragTip = 28,

    [Description("super_fired")]
    SuperFired = 29,

    /// <summary>
    /// The last kill with a step, index 5 in FromKillsCount.
    /// </summary>
    [Description("tank_destroyed_6")]
    Destroyed_6th_tank = 30,

    [Description("tip_capture")]
    DestroyBaseTip = 31,

    /// <summary>
    /// Analytics receives this as a captured sector, whatever the member is called.
    /// </summary>
    [Description("sector_captured")]
    BaseDestroyed = 32,

    [Description("tip_congratulations")]
    CongratulationsTip = 33,
}
