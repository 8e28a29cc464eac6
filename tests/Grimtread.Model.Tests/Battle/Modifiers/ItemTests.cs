/*
 * Tests items that appear in a battle, are collected by standing on them and then change the
 * vehicle for a while. ModifierBattle supplies a battle with one kind of item, Pass advances it in
 * seconds and Items lists the items present. An item goes from being assigned to assigned, then
 * active, and leaves the list when its effect ends. Most tests reach the active state through
 * TakeItem and compare vehicle values before, during and after.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Modifiers;
using Grimtread.Model.Modifiers;
using Grimtread.Model.Play;
using Grimtread.Model.Tests.Battle.Abilities;
using Vek.Testing;

namespace Grimtread.Model.Tests.Battle.Modifiers;

public sealed class ItemTests
{
    [Fact]
    public void Standing_on_an_item_collects_it_and_grants_a_temporary_speed_boost()
    {
        var config = new GameModifierConfig.Acceleration { AssignTime = 1, ActivationTime = 2, DurationTime = 5, AccelerationFactor = 3 };
        using var modifiers = new ModifierBattle(GameModifier.ItemAcceleration, config);
        var battle = modifiers.Battle;
        modifiers.Pass(10);
        var item = Assert.Single(modifiers.Items);
        var vehicle = battle.AddVehicle(item.Position.x);
        var speed = vehicle.MaxSpeed;

        modifiers.Pass(0.9f);
        // Leaves after 0.9 s of the 1 s that AssignTime asks for, so the item must show no sign of
        // being collected.
        battle.Move(vehicle, -50, 0);
        modifiers.Pass(0.2f); // too early
        Assert.Equal((false, false), (item.IsBeingAssigned, item.IsAssigned));

        battle.Move(vehicle, item.Position.x, 0);
        modifiers.Pass(1);
        Assert.Equal((true, false), (item.IsBeingAssigned, item.IsAssigned));
        modifiers.Pass(0.5f);
        // The item has an owner now, but the speed stays unchanged until the 2 s of ActivationTime
        // are over.
        Assert.Equal((true, vehicle.CharacterId, speed), (item.IsAssigned, item.OwnerCharacterId, vehicle.MaxSpeed));

        modifiers.Pass(2);
        // AccelerationFactor is added to the speed, not multiplied with it.
        Assert.Equal((true, speed + 3), (item.IsActive, vehicle.MaxSpeed));
        modifiers.Pass(5);
        Assert.Equal((false, speed), (item.IsAlive, vehicle.MaxSpeed));
        Assert.DoesNotContain(item, modifiers.Items);
    }

    [Fact]
    public void Rage_preserves_the_health_percentage_and_is_fully_reverted()
    {
        using var modifiers = new ModifierBattle(GameModifier.ItemRage, new GameModifierConfig.Rage());
        var vehicle = TakeItem(modifiers, health: 600);
        // 600 of 1000 is 60 percent, and 60 percent of 1500 is 900.
        Assert.Equal((1500, 900, 1.5f, 1.5f, 1.5f), StrengthOf(vehicle));

        // Leaves 1 of 1500 health. Scaled back to a maximum of 1000 that is about 0.67, which
        // would become 0 as a whole number, so the result is kept at 1.
        modifiers.Battle.Hurt(vehicle, null, 899);
        modifiers.Pass(5.5f);
        Assert.Equal((1000, 1, 1, 1, 1), StrengthOf(vehicle)); // the effect's end never kills
    }

    [Fact]
    public void Repair_and_charge_items_take_effect_every_second()
    {
        using var healing = new ModifierBattle(GameModifier.ItemHealing, new GameModifierConfig.Healing { HealAmount = 100 });
        var vehicle = TakeItem(healing, health: 600);
        healing.Pass(2.5f);
        // Two full seconds have passed in 2.5 s, so 100 is added twice: 600 + 200 = 800.
        Assert.Equal(800, vehicle.Health);
        healing.Pass(7);
        Assert.Equal(1000, vehicle.Health);

        using var charging = new ModifierBattle(GameModifier.ItemCharging, new GameModifierConfig.Charging());
        // Each pulse adds this share of the ability's charge, so the two within 2.5 s give 0.4.
        PlayConfigStorage.PlayConfig.Mode.BoosterAddPower = 0.2f;
        vehicle = TakeItem(charging);
        charging.Pass(2.5f);
        Assert.Equal(0.4f, charging.Battle.AbilityOf(vehicle).AbilityPowerLoadRatio, 0.001f);
    }

    [Fact]
    public void A_second_item_extends_the_effect()
    {
        using var modifiers = new ModifierBattle(GameModifier.ItemRage, new GameModifierConfig.Rage { DurationTime = 15 });
        var vehicle = TakeItem(modifiers);
        var first = modifiers.Items[0];
        modifiers.Pass(10);
        var second = modifiers.Items[1];
        modifiers.Battle.Move(vehicle, second.Position.x, 0);
        modifiers.Pass(0.5f);

        modifiers.Battle.Move(vehicle, -50, 0); // or it would take the next one, too

        // The second item is used up at once and the first carries on with the longer effect.
        Assert.Equal([first], modifiers.Items);
        modifiers.Pass(14);
        // 24.5 s after the first item took effect, beyond its own 15 s. The second restarts the
        // duration and does not add to it, since the effect is over one second later, and the
        // factors stay at 1.5 instead of stacking.
        Assert.Equal((1500, 1500, 1.5f, 1.5f, 1.5f), StrengthOf(vehicle));
        modifiers.Pass(1);
        Assert.Equal((1000, 1000, 1, 1, 1), StrengthOf(vehicle));
    }

    [Fact]
    public void A_destroyed_vehicles_item_is_removed_and_uncollected_ones_stay()
    {
        using var log = new LogCapture();
        // A duration of 60 s rules out that the item disappears because its effect ran out.
        using var modifiers = new ModifierBattle(GameModifier.ItemHealing, new GameModifierConfig.Healing { DurationTime = 60 });
        var vehicle = TakeItem(modifiers);
        modifiers.Pass(10);
        var free = modifiers.Items[1];

        modifiers.Battle.Hurt(vehicle, null, 1000);
        modifiers.Pass(0.5f);
        Assert.Equal([free], modifiers.Items);
        Assert.Empty(log.Errors);
    }

    [Fact]
    public void Item_state_replicates_to_clients()
    {
        using var modifiers = new ModifierBattle(GameModifier.ItemRage, new GameModifierConfig.Rage());
        var vehicle = TakeItem(modifiers);
        var reporter = new GameModifierItemReporter();
        var synchronizer = new GameModifierItemSynchronizer();
        // Starts as not alive, so that a true value afterwards can only come from the update.
        var seen = new RageItem { IsAlive = false };
        reporter.Init(modifiers.Items[0]);
        synchronizer.Init(seen);

        synchronizer.UpdateInfo(reporter.GenerateInfo(isFullSync: false)!, 0);
        Assert.Equal((true, true, true, true), (seen.IsAlive, seen.IsBeingAssigned, seen.IsAssigned, seen.IsActive));
        // An assigned item is at its owner's position, and that is what clients receive.
        Assert.Equal((vehicle.CharacterId, vehicle.Position), (seen.OwnerCharacterId, seen.Position));
    }

    /// <summary>Waits for the first item to spawn and keeps a vehicle on it until its effect starts.</summary>
    private static Vehicle TakeItem(ModifierBattle modifiers, int health = 1000)
    {
        modifiers.Pass(10);
        var vehicle = modifiers.Battle.AddVehicle(Assert.Single(modifiers.Items).Position.x, ability: new AbilityDashConfig());
        // Set before the effect starts, because rage scales the health it finds at that moment.
        vehicle.Health = health;
        modifiers.Pass(0.3f);
        // Stops the test here if a config needs longer than 0.3 s to assign and activate; the
        // acceleration test, with 1 s and 2 s, goes through the steps itself.
        Assert.True(modifiers.Items[0].IsActive);
        return vehicle;
    }

    /// <summary>
    /// Gathers the values rage changes into one tuple, so that a single comparison shows the effect
    /// or its complete removal.
    /// </summary>
    private static (int MaxHealth, int Health, float Damage, float Speed, float Reloading) StrengthOf(Vehicle vehicle) =>
        (vehicle.MaxHealth, vehicle.Health, vehicle.DamageDealingMultiplier, vehicle.SpeedMultiplier, vehicle.GetRageReloadSpeedFactor());
}
