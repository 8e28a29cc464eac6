using Grimtread.Model.Battle;
using Grimtread.Model.Equipment;
using Grimtread.Model.Messages;
using Grimtread.Model.Vehicles;
using Vek.Testing;

namespace Grimtread.Model.Tests.Battle;

public sealed class BattleOpponentTests
{
    [Fact]
    public void A_vehicle_has_the_gear_its_level_allows_and_always_its_commander()
    {
        using var configs = new ConfigFiles(ConfigFiles.Load<VehicleConfigStorage>(
            """{"vehicle_sniper": {"body_gear_unlock_level": 5, "cannon_gear_unlock_level": 4, "engine_gear_unlock_level": 1}}"""));
        var opponent = new BattleOpponent
        {
            VehicleIdentifier = VehicleConfig.Identifier.Sniper, VehicleLevel = 4, VehicleExp = 70, VehicleTalents = [3],
            BodyGearIdentifier = GearConfig.Identifier.GearBodySandwich,
            CannonGearIdentifier = GearConfig.Identifier.GearCannonRamer, CannonGearLevel = 2,
            CommanderIdentifier = CommanderConfig.Identifier.CommanderUS2, CommanderLevel = 6,
        };

        var slot = opponent.VehicleSlot;

        Assert.Equal((VehicleConfig.Identifier.Sniper, 4, 70), (slot.VehicleConfigId, slot.Level, slot.Experience));
        Assert.Same(opponent.VehicleTalents, slot.Talents);
        Assert.Equal((GearConfig.Identifier.Undefined, null), (slot.BodyGearId, slot.BodyGearSlot));
        Assert.Equal((GearConfig.Identifier.GearCannonRamer, 2), (slot.CannonGearId, slot.CannonGearSlot?.Level));
        Assert.Equal((GearConfig.Identifier.Undefined, null), (slot.EngineGearId, slot.EngineGearSlot));
        Assert.Equal((CommanderConfig.Identifier.CommanderUS2, 6), (slot.CommanderId, slot.CommanderSlot?.Level));
    }

    [Fact]
    public void Bots_and_NPCs_are_distinguished()
    {
        Assert.True(new BattleOpponent { UserId = -5 }.IsBot);
        Assert.False(new BattleOpponent { RestrictionMask = 1 }.IsNpc);
        Assert.True(new BattleOpponent { RestrictionMask = 2 }.IsNpc);
    }

    /// <summary>A client could otherwise cheat in the battles of a party that it leads.</summary>
    [Fact]
    public void No_message_makes_a_participant_a_developer()
    {
        var sent = new BattleOpponentParam { Value = new BattleOpponent { UserId = 7, IsDeveloper = true } };
        Assert.False(new BattleOpponentParam().ReadFrom(sent.Bytes()).Value.IsDeveloper);
    }

    [Fact]
    public void A_missing_participant_reads_as_an_empty_one()
    {
        var opponent = new BattleOpponentParam { IsOptional = true }.Value;
        Assert.Empty(opponent.VehicleTalents);
        Assert.Null(new BattleResultParam { IsOptional = true }.Value.Opponents);
        Assert.Equal(1, new BattleModifiersParam().Value.RadarHealthModifier);
    }
}
