/*
 * Checks that talent texts are looked up by talent type and filled with a formatted value. The
 * localization table is a global singleton, so Dispose resets it after each test.
 */
using Grimtread.Model.Vehicles;
using Vek.Core.Localization;

namespace Grimtread.Model.Tests.Vehicles;

public sealed class TalentTextTests : IDisposable
{
    public void Dispose() => LocalizationManager.Instance.Reset();

    [Fact]
    public void Talents_are_described_in_whole_shells_and_whole_percents()
    {
        LocalizationManager.Instance.SetupConfig(new Dictionary<string, string>
        {
            ["[talent_title__add_ammo]"] = "Deep magazine",
            ["[talent_desc__add_ammo]"] = "{0} more shells",
            ["[talent_desc__add_ability_damage_factor]"] = "Ability damage +{0}",
        });

        Assert.Equal("Deep magazine", TalentType.AddAmmo.GetLocalizedTitle());
        // Fractions are cut off, not rounded: 1.9 shells become 1, and 0.129 becomes 12.9 percent
        // and then 12%. Undefined and values outside the enum throw instead of returning an empty
        // text.
        Assert.Equal("1 more shells", TalentType.AddAmmo.GetLocalizedDescription(1.9f));
        Assert.Equal("Ability damage +12%", TalentType.AddAbilityDamageFactor.GetLocalizedDescription(0.129f));
        Assert.Throws<ArgumentOutOfRangeException>("talentType", () => TalentType.Undefined.GetLocalizedDescription(1));
        Assert.Throws<ArgumentOutOfRangeException>("talentType", () => ((TalentType)12).GetLocalizedDescription(1));
    }
}
