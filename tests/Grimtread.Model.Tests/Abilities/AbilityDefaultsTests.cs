/*
 * Checks which values an ability config holds when its JSON gives nothing but the type tag. A
 * theory case names one tag and the rows that its type adds. The test deserializes the bare tag,
 * joins those rows to the shared ones and hands the object and the table to DefaultsTable for
 * comparison. A row holds the C# member, its JSON key and the expected default written as JSON,
 * with runs of spaces between the columns. A default or key that changes in the model therefore
 * needs its row changed here too.
 */
using Grimtread.Model.Abilities;
using Vek.Core.Json;

namespace Grimtread.Model.Tests.Abilities;

public sealed class AbilityDefaultsTests
{
    /// <summary>
    /// Rows expected of the plain ability_config and of the derived kinds alike, 22 in number. The
    /// blank line at the top is part of the string: a raw literal has no line break after its last
    /// row, so without it the last own row would run into "Price" when the two tables are joined.
    /// Keys are compared as data, not prose, so "power_multipliyer" has to stay spelled as it is,
    /// and EntityConfigId really has a key equal to its member name. A default belongs here only if
    /// no tested kind overrides it; one that differs by kind, such as Speed, goes into the case's
    /// own rows.
    /// </summary>
    private const string Common =
        """

        Price               price                 0
        UpgradeDescription  upgrade_description   null
        PowerRequired       power_required        5
        PowerMultiplier     power_multipliyer     0.5
        Aim                 aim_type              "direction"
        AimRadius           aim_radius            1
        AimWidth            aim_width             1
        AutoAimRange        auto_aim_range        25
        MinRange            range_min             0
        MaxRange            range_max             10
        AimConeAngle        aim_cone_angle        30
        CutRatio            cut_ratio             0.3
        AimExtension        aim_extension         0
        AimFollow           aim_follow            false
        Damage              damage                0
        RegenValue          regen_value           0
        FriendlyAutoAim     friendly_auto_aim     false
        JoystickSmoothness  joystick_smoothness   0.6
        DeathArea           death_area            0.3
        RadiusExpansion     radius_expansion      1.05
        RadiusExtension     radius_extension      0
        EntityConfigId      EntityConfigId        3
        """;

    /// <summary>
    /// Own rows shared by perk_napalm_config and perk_pl_config, kept once because both kinds start
    /// from the same seven values. If one of the two gets a different default, it needs its own
    /// table, since an edit here changes the expectation for both. It must remain a const, as
    /// attribute arguments have to be compile-time constants. The key also differs from the member
    /// in more than case: WeakingFactor is stored under weakening_factor.
    /// </summary>
    private const string Lingering =
        """
        Speed                 speed                   0
        PeriodicDamageValue   periodic_damage_value   0
        PeriodicDamageCount   periodic_damage_count   0
        PeriodicDamagePeriod  periodic_damage_period  0
        SlowdownFactor        slowdown_factor         0
        WeakingFactor         weakening_factor        0
        SlowdownDuration      slowdown_duration       0
        """;

    /// <summary>
    /// The first argument is the tag put into the JSON, the second the rows that come on top of the
    /// common ones; the empty string for ability_config means that the base kind adds none. The
    /// same member can start differently by kind: Speed is 15 for perk_lm_config, 14.5 for
    /// perk_d_config and 0 for perk_air_strike_config. Keys can differ as well, as with
    /// ExplosionRadius, which perk_turret_config reads from bullet_explosion_radius. The Positions
    /// row of perk_rs_config is glued from three literals without line breaks, each continuation
    /// starting with a space, so that it still forms a single row.
    /// </summary>
    [Theory]
    [InlineData("ability_config", "")]
    [InlineData(
        "perk_lm_config",
        """
        Speed            speed             15
        ExplosionRadius  explosion_radius  3
        TriggerDelay     trigger_delay     1
        ExplosionDelay   explosion_delay   1
        FireRate         fire_rate         0.1
        Positions        positions         [{"x": 0.6, "y": 0}, {"x": -0.3, "y": 0.519}, {"x": -0.3, "y": -0.519}]
        KickDistance     kick_distance     2.5
        KickDuration     kick_time         0.7
        """)]
    [InlineData(
        "perk_air_strike_config",
        """
        Speed           speed            0
        ExplosionDelay  explosion_delay  0
        """)]
    [InlineData(
        "perk_turret_config",
        """
        BoxSpeed         box_speed                0
        Health           health                   0
        FireRate         fire_rate                0
        Size             size                     {"x": 0, "y": 0}
        BulletSpeed      bullet_speed             0
        BulletWidth      bullet_width             0
        BulletRange      bullet_range             0
        ExplosionRadius  bullet_explosion_radius  0
        MaxObjects       max_objects              1
        """)]
    [InlineData("perk_napalm_config", Lingering)]
    [InlineData("perk_pl_config", Lingering)]
    [InlineData(
        "perk_d_config",
        """
        FreezeDuration  freeze_time    2
        Speed           speed          14.5
        KickDistance    kick_distance  5
        KickDuration    kick_time      0.4
        """)]
    [InlineData(
        "perk_fb_config",
        """
        Speed           speed            0
        BlindnessTime   blindness_time   0
        SlowdownFactor  slowdown_factor  0
        """)]
    [InlineData(
        "perk_rs_config",
        """
        Speed            speed             12
        ExplosionRadius  explosion_radius  1.5
        FireRate         fire_rate         0.1
        Positions        positions
        """
        + """ [{"x": -1, "y": 0.5}, {"x": -0.5, "y": 1}, {"x": 0.5, "y": 1}, {"x": 1, "y": 0.5},"""
        + """ {"x": -1, "y": -0.5}, {"x": -0.5, "y": -1}, {"x": 0.5, "y": -1}, {"x": 1, "y": -0.5}]""")]
    [InlineData(
        "perk_fw_config",
        """
        WallWidth         wall_width         3
        FirstDamageDelay  damage_delay       0.05
        FirstDamage       first_damage       500
        DamageInterval    damage_interval    0.4
        Lifetime          lifetime           4
        SlowdownFactor    slowdown_factor    0.2
        SlowdownDuration  slowdown_duration  0.5
        """)]
    [InlineData(
        "perk_piercing_strike_config",
        """
        Speed            speed             0
        FireRate         fire_rate         0
        BulletCount      bullet_count      0
        BulletWidth      bullet_width      0
        DamageReduction  damage_reduction  0
        """)]
    [InlineData(
        "perk_tracked_mine_config",
        """
        Speed             speed              5
        Braking           braking            15
        Acceleration      acceleration       20
        Health            health             0
        Size              size               {"x": 0, "y": 0}
        ExplosionRadius   explosion_radius   3
        ActivationRadius  activation_radius  2.7
        StartDelay        start_delay        1.2
        """)]
    [InlineData(
        "perk_sg_config",
        """
        Speed                 speed                   0
        FirstDamageDelay      damage_delay            0
        PeriodicDamageValue   periodic_damage_value   0
        PeriodicDamagePeriod  periodic_damage_period  0
        ExplosionRadius       explosion_radius        0
        FireRate              fire_rate               0
        Lifetime              lifetime                0
        ForcedVisibilityTime  forced_visibility_time  0
        Positions             positions               []
        """)]
    [InlineData("perk_stealth_config", "Lifetime lifetime 0")]
    [InlineData(
        "perk_shtg_config",
        """
        Speed         speed          14.5
        FireRate      fire_rate      0
        BulletCount   bullet_count   4
        BulletWidth   bullet_width   1.6
        StunDuration  stun_duration  2
        KickDistance  kick_distance  2
        KickDuration  kick_time      0.7
        """)]
    [InlineData(
        "perk_double_rocket_config",
        """
        Speed                     speed                      0
        BulletWidth               bullet_width               0
        ExplosionRadius           explosion_radius           0
        FragmentsSpeed            fragments_speed            0
        FragmentsCount            fragments_count            0
        FragmentsRadius           fragments_radius           0
        FragmentsDamage           fragments_damage           0
        FragmentsExplosionRadius  fragments_explosion_radius 0
        FragmentsExplosionDelay   fragments_explosion_delay  0
        """)]
    [InlineData(
        "perk_knockout_strike_config",
        """
        Speed                      speed                         0
        BulletWidth                bullet_width                  0
        DamageReduction            damage_reduction              0
        KnockOutDuration           knock_out_duration            0
        KnockOutDurationReduction  knock_out_duration_reduction  0
        VisualExplosionRadius      visual_explosion_radius       2
        """)]
    [InlineData(
        "perk_jump_config",
        """
        Speed          speed           14.5
        BlindnessTime  blindness_time  2.5
        """)]
    [InlineData(
        "perk_chain_lightning_config",
        """
        Speed                  speed                     0
        BulletWidth            bullet_width              0
        NextTargetMaxDistance  next_target_max_distance  0
        MaxTargets             max_targets               0
        DamageReduction        damage_reduction          0
        Homing                 homing                    false
        MaxHomingDistance      max_homing_distance       0
        SlowdownFactor         slowdown_factor           0
        SlowdownDuration       slowdown_duration         0
        """)]
    public void Every_kind_of_ability_starts_from_its_own_defaults_and_the_common_ones(string typeName, string ownMembers)
    {
        // With two dollar signs, single braces are literal JSON and only the doubled ones are
        // filled in, giving {"__type": "perk_jump_config"} for that case. The tag alone decides
        // which subclass is created, although the requested type is the base AbilityConfig. No
        // other key is present, so the values seen afterwards come from the model itself.
        var ability = JsonSettings.ReadContent<AbilityConfig>($$"""{"__type": "{{typeName}}"}""")!;

        // Own rows come first because Common brings the separating line break at its start. For
        // perk_jump_config this yields 2 + 22 = 24 rows, and for ability_config a table that opens
        // with a blank line.
        DefaultsTable.AssertEqual(ability, ownMembers + Common);
    }
}
