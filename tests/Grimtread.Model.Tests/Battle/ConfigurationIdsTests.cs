using Grimtread.Model.Abilities;
using Grimtread.Model.Battle;
using Grimtread.Model.Vehicles;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Testing;
using static Grimtread.Model.Battle.OrvaneConfigurator;

namespace Grimtread.Model.Tests.Battle;

public sealed class ConfigurationIdsTests
{
    [Theory]
    [InlineData(7, 7100, 7201, 7300, 7402, 7500, 7614)]
    [InlineData(0, 100, 201, 300, 402, 500, 614)]
    [InlineData(-3, -3100, -3201, -3300, -3402, -3500, -3614)]
    public void An_id_encodes_the_user_and_the_kind(int user, params int[] expected)
    {
        int[] ids =
        [
            GetBaseCharacterConfigId(user),
            GetSecondaryCharacterConfigId(user, AbilityConfig.Identifier.Turret),
            GetBaseAmmoConfigId(user),
            GetSecondaryAmmoConfigId(user, AbilityConfig.Identifier.AirStrike),
            GetSpecialCharacterConfigId(user),
            GetSpecialAmmoConfigId(user, AbilityConfig.Identifier.DoubleRocket),
        ];
        Func<int, bool>[] tests =
        [
            IsBaseCharacterConfigId, IsSecondaryCharacterConfigId, IsBaseAmmoConfigId,
            IsSecondaryAmmoConfigId, IsSpecialCharacterConfigId, IsSpecialAmmoConfigId,
        ];

        Assert.Equal(expected, ids);
        for (var i = 0; i < ids.Length; i++)
            Assert.Equal([i], Enumerable.Range(0, tests.Length).Where(test => tests[test](ids[i])));
    }

    [Fact]
    public void Unowned_objects_have_their_own_ids()
    {
        Assert.Equal((-999500, -996500, -995500), (CharacterRadarConfigId(), ChestPointConfigId(), ChestBoosterConfigId()));
        Assert.Equal(-900500, CharacterTutorialVehicleConfigId(0));
        Assert.Equal(
            Enumerable.Range(0, 30),
            Enumerable.Range(-5, 120).Where(n => IsCharacterTutorialVehicleConfigId(CharacterTutorialVehicleConfigId(n))));
        Assert.False(IsCharacterTutorialVehicleConfigId(-900100));
    }

    [Fact]
    public void User_ids_out_of_range_are_reported()
    {
        using var log = new LogCapture();

        Assert.True(IsBaseCharacterConfigId(GetBaseCharacterConfigId(MaxUserId)));
        Assert.True(IsSpecialAmmoConfigId(GetSpecialAmmoConfigId(-MaxUserId, AbilityConfig.Identifier.ChainLightning)));
        Assert.Empty(log.Errors);

        GetBaseCharacterConfigId(MaxUserId + 1);
        Assert.Single(log.Errors);
    }

    [Fact]
    public void An_ammo_config_id_identifies_its_shot_and_its_ability()
    {
        var shot = new AmmoConfig { ConfigId = 7300, UserData = "9" };
        var mine = new CharacterConfig { ConfigId = -7210, UserData = "10" };

        Assert.Equal((true, false, false), (shot.IsRegular(), shot.IsAbility(), shot.IsSpecial()));
        Assert.Equal(ShotConfig.Identifier.Torpedo, shot.GetShotIdentifier());
        Assert.Equal((true, false, AbilityConfig.Identifier.TrackedMine), (mine.IsAbility(), mine.IsRadar(), mine.GetAbilityIdentifier()));
        Assert.True(new CharacterConfig { ConfigId = -999500 }.IsRadar());
        Assert.True(new CharacterConfig { ConfigId = -995500 }.IsChestBooster());
        Assert.Throws<FormatException>(() => new AmmoConfig().GetAbilityIdentifier());
    }
}
