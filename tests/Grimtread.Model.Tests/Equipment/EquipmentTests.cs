/*
 * Checks the commander listings, the arithmetic of levelling up and the effect of gear upgrades.
 * The _configs fixture provides three commanders to each test through Application.Get. The two
 * upgrade storages are static instances that one test fills with GenerateConfigs, so Dispose must
 * clear them or their steps would still be there for the next test.
 */
using Grimtread.Model.Equipment;
using Grimtread.Model.Unplaced;
using Vek.Core.Configuration;
using Vek.Testing;
using Identifier = Grimtread.Model.Equipment.CommanderConfig.Identifier;

namespace Grimtread.Model.Tests.Equipment;

public sealed class EquipmentTests : IDisposable
{
    /// <summary>
    /// The two US commanders omit their rarity and are expected among the Regular ones.
    /// </summary>
    private readonly ConfigFiles _configs = new(ConfigFiles.Load<CommanderConfigStorage>(
        """{"Commander_RU_1": {"rarity": "signature"}, "Commander_US_1": {}, "Commander_US_2": {}}"""));

    public void Dispose()
    {
        _configs.Dispose();
        CommanderUpgradeConfigStorage.Instance.Clear();
        CommanderUpgradeRequirementsStorage.Instance.Clear();
    }

    [Fact]
    public void Commanders_are_listed_once_however_often_the_file_is_loaded()
    {
        var storage = Application.Get<CommanderConfigStorage>();
        // Loads the storage's own dump as version 2, so a listing that grew with each load would
        // now hold every commander twice.
        storage.InitConfigs(storage.Dump(), 2);

        Assert.Equal([Identifier.CommanderRU1, Identifier.CommanderUS1, Identifier.CommanderUS2], Ids(storage.AvailableCommanderConfigs));
        Assert.Equal(
            [Identifier.CommanderUS1, Identifier.CommanderUS2], Ids(storage.GetCommanderConfigs(CommanderConfig.RarityType.Regular)));
        Assert.Empty(storage.GetCommanderConfigs(CommanderConfig.RarityType.Improved));

        static IEnumerable<Identifier> Ids(IEnumerable<CommanderConfig> commanders) => commanders.Select(commander => commander.ConfigId);
    }

    [Fact]
    public void A_commander_levels_up_to_the_last_step_and_then_needs_no_parts()
    {
        var slot = new CommanderSlot { CommanderConfigId = Identifier.CommanderRU1, Level = 1 };
        // No upgrade steps exist yet, so even level 1 counts as the last level and needs nothing.
        Assert.Equal((true, true, null), (slot.IsMaxLevel, slot.IsFullOfParts(UserCategory.A), slot.UpgradeRequirements(UserCategory.A)));

        using (var log = new LogCapture())
        {
            CommanderUpgradeConfigStorage.Instance.GenerateConfigs();
            CommanderUpgradeRequirementsStorage.Instance.GenerateConfigs();
            Assert.Contains("Commander_RU_2_level_10", log.Lines[0]);
            Assert.Contains("signature_level_10", log.Lines[1]);
        }

        // The same slot object now reports steps, so it looks them up when asked and does not keep
        // them from its construction.
        Assert.Equal((300, 15), (slot.UpgradeRequirements(UserCategory.A)!.Cost, slot.UpgradeRequirements(UserCategory.A)!.PartsCount));
        Assert.Equal((false, false), (slot.IsMaxLevel, slot.IsPreMaxLevel));
        // Fullness is measured against all the remaining steps, not the next one, which takes 15
        // parts: 314 is one short of the total.
        slot.PartsCount = 314; // levels 2 to 10 take 315
        Assert.False(slot.IsFullOfParts(UserCategory.A));
        slot.PartsCount++;
        Assert.True(slot.IsFullOfParts(UserCategory.A));

        slot.Level = 9;
        Assert.Equal((false, true), (slot.IsMaxLevel, slot.IsPreMaxLevel));
        slot.Level = 10;
        // IsPreMaxLevel stays true at level 10, so it does not mean level 9 alone.
        Assert.Equal((true, true), (slot.IsMaxLevel, slot.IsPreMaxLevel));
        Assert.Equal(Identifier.CommanderRU1, slot.CurrentLevelConfig(UserCategory.A)!.ConfigId);
    }

    [Fact]
    public void A_gear_upgrade_applies_only_to_the_improvements_that_the_gear_has()
    {
        var gear = new GearConfig { PrimaryBaseImprovement = new() { Value = 2 } };

        // The primary value becomes 2 + 1.5 = 3.5, while the 9 has no secondary improvement to act
        // on and must not create one. Calling Upgrade on null must change nothing.
        new GearUpgradeConfig { Primary = 1.5f, Secondary = 9 }.Upgrade(gear);
        ((GearUpgradeConfig?)null).Upgrade(gear);

        Assert.Equal((3.5f, null), (gear.PrimaryBaseImprovement.Value, gear.SecondaryBaseImprovement));
        Assert.Equal("", ((GearConfig.SlotType)3).GetGearSlotLabel());
    }
}
