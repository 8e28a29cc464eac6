/*
 * Pins how AbilityUpgradeConfig.Upgrade changes an ability in place: the first parameter goes to
 * Damage, the second to a stat that depends on the kind of ability. One test compares JSON
 * snapshots from before and after, the other passes missing parameters.
 */
using Grimtread.Model.Abilities;
using Newtonsoft.Json.Linq;
using Vek.Core.Json;

namespace Grimtread.Model.Tests.Abilities;

public sealed class AbilityUpgradeTests
{
    [Theory]
    [InlineData("perk_turret_config", "health", 1)]
    [InlineData("perk_napalm_config", "periodic_damage_value", 1)]
    [InlineData("perk_pl_config", "periodic_damage_value", 1)]
    [InlineData("perk_d_config", "freeze_time", 3)]
    [InlineData("perk_fb_config", "blindness_time", 1.5)]
    [InlineData("perk_fw_config", "first_damage", 501)]
    [InlineData("perk_sg_config", "lifetime", 1.5)]
    [InlineData("perk_tracked_mine_config", "health", 1)]
    [InlineData("perk_stealth_config", "lifetime", 1.5)]
    [InlineData("perk_double_rocket_config", "fragments_damage", 1)]
    [InlineData("perk_jump_config", "damage", 12)]
    [InlineData("perk_lm_config", "damage", 12)]
    public void An_upgrade_raises_damage_and_the_ability_specific_stat(string typeName, string key, double expected)
    {
        var ability = JsonSettings.ReadContent<AbilityConfig>($$"""{"__type": "{{typeName}}"}""")!;
        // Taken before the call, since Upgrade alters this same object.
        var before = Members(ability);

        new AbilityUpgradeConfig { AbilityParams = [12.9f, 1.5f] }.Upgrade(ability);

        var after = Members(ability);
        // Whole-number stats lose the fraction: 12.9 gives damage 12, and freeze_time goes from 2
        // to 3 with 1.5, while lifetime keeps 1.5.
        Assert.Equal((12, expected), (ability.Damage, after[key]!.Value<double>()));
        // Catches side effects: only damage and the named stat may differ, or damage alone where
        // no second stat exists.
        Assert.Equal(key == "damage" ? 1 : 2, after.Properties().Count(member => !JToken.DeepEquals(member.Value, before[member.Name])));
    }

    [Fact]
    public void An_upgrade_may_leave_out_what_it_does_not_change()
    {
        var ability = new AbilityTurretConfig { Health = 50 };

        new AbilityUpgradeConfig().Upgrade(ability);
        ((AbilityUpgradeConfig?)null).Upgrade(ability);
        // One parameter raises damage and leaves Health at 50.
        new AbilityUpgradeConfig { AbilityParams = [3] }.Upgrade(ability);

        Assert.Equal((3, 50), (ability.Damage, ability.Health));
    }

    private static JObject Members(AbilityConfig ability) => JObject.FromObject(ability);
}
