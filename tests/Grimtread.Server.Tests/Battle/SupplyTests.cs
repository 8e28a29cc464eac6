/*
 * Runs battles in several modes and watches the world's list of collectable items. One test drives
 * over a repair item and a booster and waits until the place is filled again; the other destroys a
 * character or captures a sector and looks at what was dropped. The server has to run between an
 * action and its check, because the list changes only in battle time.
 */
using Grimtread.Model;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.ControlPoints;
using Grimtread.Model.Battle.Regeneration;
using Grimtread.Model.Maps;
using Grimtread.Server.Battle.Room;
using Grimtread.Server.Battle.Spawning;
using Vek.Simulation.Collectables;

namespace Grimtread.Server.Tests.Battle;

public sealed class SupplyTests : IDisposable
{
    private readonly TestBattleServer _server = new();

    private List<CollectableItem> Supplies => _server.World.CollectableSystem.Collectables;

    public void Dispose() => _server.Dispose();

    [Theory]
    [InlineData(GameMode.TeamDeathmatch)]
    [InlineData(GameMode.ControlSectors)]
    [InlineData(GameMode.BattleRoyal)]
    [InlineData(GameMode.BattleIO)]
    public void Supplies_repair_a_vehicle_charge_its_ability_and_come_back_after_a_while(GameMode mode)
    {
        var player = _server.Start(mode, (1, 1), (-1, 2))[0];
        // Otherwise the health could rise by itself and the repair item would prove nothing.
        _server.World.RequireSystem<HealthRegenerationSystem>().Disable();
        var vehicle = _server.Vehicle(1);
        vehicle.Health = vehicle.MaxHealth / 2;
        var (repair, booster) = (Supplies.Find(item => item.IsHealth)!, Supplies.Find(item => item.IsBooster)!);

        Collect(repair);
        Assert.True(vehicle.Health > vehicle.MaxHealth / 2);
        Collect(booster);
        Assert.True(vehicle.GetAbilityPowerLoadRatio() > 0);

        Assert.False(IsBack());
        // The collected object has left the list, so an item counts as back when any item lies at
        // the old position. RunUntil fails the test after 30 s of battle time.
        _server.RunUntil(IsBack);

        void Collect(CollectableItem item)
        {
            _server.Move(player, item.Position);
            _server.RunUntil(() => !Supplies.Contains(item));
        }

        bool IsBack() => Supplies.Exists(item => item.Position == repair.Position);
    }

    [Theory]
    [InlineData(GameMode.TeamDeathmatch, "wreck", CollectableType.Health, CollectableType.Booster)]
    [InlineData(GameMode.ControlSectors, "wreck", CollectableType.Health, CollectableType.Booster)]
    [InlineData(GameMode.ControlSectors, "captured sector", CollectableType.Health, CollectableType.Booster)]
    [InlineData(GameMode.BattleRoyal, "wreck", CollectableType.Points)]
    [InlineData(GameMode.BattleRoyal, "chest", CollectableType.Points)]
    [InlineData(GameMode.BattleIO, "wreck", CollectableType.Health, CollectableType.Booster, CollectableType.Points)] // ends the wave
    [InlineData(GameMode.BattleIO, "chest", CollectableType.Points)]
    public void Wrecks_chests_and_captured_sectors_leave_supplies(GameMode mode, string source, params CollectableType[] supplies)
    {
        _server.Start(mode, (1, 1), (-1, 2));
        // The earlier list must be one that later drops don't enter, or Except would find nothing
        // new.
        var (world, before) = (_server.World, Supplies);
        var victim = source == "chest" ? world.CharacterSystem.Characters.First(character => character is Chest) : _server.Vehicle(-1);
        if (source == "captured sector")
            world.RequireSystem<ControlPointsSystem>().SetAsCaptured(new ControlPoint(), 1);
        else
            world.HealthSystem.SetHealth(victim, 0);
        _server.Pass(100);

        // Only the kinds count, not how many items of each were dropped. The ids are sorted, so a
        // data row must name its supplies in ascending order of config id.
        var dropped = Supplies.Except(before).Select(item => item.Config.ConfigId).Distinct().Order();
        Assert.Equal(supplies.Select(CollectableSpawning.GetConfigId), dropped);
    }
}
