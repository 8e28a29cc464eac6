using Grimtread.Client.Session.Profile;
using Grimtread.Client.Unplaced.Texts;
using Grimtread.Model.Abilities;
using Grimtread.Model.Loading;
using Vek.Core.Configuration;
using Vek.Core.Content;
using Vek.Core.Localization;

namespace Grimtread.Client.Tests.Session;

public sealed class DisplayTextTests : IDisposable
{
    private readonly TestClient _client = TestClient.WithProfile();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void The_texts_of_attacks_and_abilities_have_all_their_values_in_every_language()
    {
        foreach (var language in GlobalConfig.Languages)
        {
            var texts = new LocalizationStorage();
            texts.InitConfigs(
                File.ReadAllText(ContentFiles.PathOf("Configs/0/language", GlobalConfig.GetLanguageConfigName(language) + ".json")), 1);
            LocalizationManager.Instance.SetupConfig(texts.GetConfig()!);
            foreach (var slot in LocalProfile.Instance.Slots.VehicleSlots.Value)
            {
                var vehicle = slot.GetCurrentLevelConfig(UserCategory.A);
                var ability = VehicleParamInfoFactory.CreateAbilityInfo(slot.GetAbilityConfig(1)!);
                var attack = VehicleParamInfoFactory.CreateBaseAttackInfo(vehicle);

                Assert.DoesNotMatch(
                    @"[\[{]", attack?.GetAttackDescription(vehicle) + ability.AbilityName + ability.GetVehicleSkillDescription());
            }
        }
    }

    [Fact]
    public void Lasting_damage_counts_its_first_hit()
    {
        var wall = new AbilityFireWallConfig { FirstDamage = 100, Damage = 10, Lifetime = 5, DamageInterval = 2 };

        Assert.Equal(130, VehicleParamInfoFactory.CreateAbilityInfo(wall).AbilityDamage());
    }
}
