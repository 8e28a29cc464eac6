/*
 * Checks the magazine that times reloads and cooldowns for a vehicle. Two kinds of time are
 * involved: Update moves reloads and shot cooldowns on by the step it is given, while the ability
 * cooldown and the length of rage follow the global clock, which the constructor replaces with a
 * fake one. Loaded runs a number of steps and lists the ammo count after each, and CreateMagazine
 * records the magazine's two events in _news.
 */
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Vehicles;
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Time;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Tests.Battle.Vehicles;

public sealed class VehicleReloadingTests : IDisposable
{
    private const float Step = 0.25f;

    private readonly FakeTimeProvider _time = new();
    /// <summary>
    /// The id matters for fast reload events, which the magazine takes only when they name its own
    /// vehicle.
    /// </summary>
    private readonly Vehicle _vehicle = new(new CharacterConfig()) { CharacterId = 5 };
    private readonly List<string> _news = [];

    public VehicleReloadingTests() => Clock.Replace(_time);

    /// <summary>
    /// The clock is global, so a fake one left in place would affect later tests.
    /// </summary>
    public void Dispose() => Clock.Reset();

    [Fact]
    public void A_round_reloads_after_a_delay_and_a_whole_number_of_steps()
    {
        var magazine = CreateMagazine(new VehicleConfig { MaxAmmo = 1, ReloadPeriod = 1, ReloadingCooldown = 0.5f });

        magazine.ProcessRegularShot();

        // The step that ends the delay counts in full toward the reload. The delay of 0.5 s ends
        // in step 2, which already adds 0.25, and steps 3 to 5 bring the progress to 1. The round
        // is there after 1.25 s, not 1.5 s.
        Assert.Equal([0, 0, 0, 0, 1, 1], Loaded(magazine, 6));
        Assert.Equal(["reloaded", "full"], _news);
        magazine.ProcessRegularShot(); // the fraction that the last reload had left over is gone
        Assert.Equal([0, 0, 0, 0, 1, 1], Loaded(magazine, 6));
    }

    [Fact]
    public void Firing_interrupts_a_reload_but_keeps_its_progress()
    {
        var magazine = CreateMagazine(
            new VehicleConfig { MaxAmmo = 3, ReloadPeriod = 1, ReloadingCooldown = 0.5f, ShootingCooldown = 0.5f });
        magazine.ProcessRegularShot();
        Loaded(magazine, 4);
        Assert.Equal(0.75f, magazine.AmmoReloadProgress);

        Assert.True(magazine.CanShoot(isAbility: false, withoutCooldown: false));
        magazine.ProcessRegularShot();

        Assert.False(magazine.CanShoot(isAbility: false, withoutCooldown: false));
        Assert.True(magazine.CanShoot(isAbility: false, withoutCooldown: true));
        // One round is left after the second shot. Step 1 is spent on the delay, step 2 adds 0.25
        // to the kept 0.75 and loads a round, and the next one needs four full steps, up to step
        // 6.
        Assert.Equal([1, 2, 2, 2, 2, 3], Loaded(magazine, 6));
    }

    [Fact]
    public void An_empty_magazine_fires_early_only_a_round_that_is_almost_reloaded()
    {
        var magazine = CreateMagazine(new VehicleConfig { MaxAmmo = 1, ReloadPeriod = 1, ReloadingCooldown = 0.5f });
        magazine.ProcessRegularShot();
        Loaded(magazine, 3); // half a second is left

        magazine.ReloadWithImprecision(0.5f);
        // The tolerance must be greater than the time left: with 0.5 s to go, neither 0.5 nor 0.49
        // loads the round, but 0.51 does.
        Assert.Equal((0, 0), (magazine.AdvanceToNextShot(0.49f), magazine.LoadedAmmoCount));
        Assert.Equal((25, 1), (magazine.AdvanceToNextShot(0.51f), magazine.LoadedAmmoCount));
        Assert.Equal(0, magazine.AdvanceToNextShot(0.51f)); // it is ready

        magazine.ProcessRegularShot();
        // Even a tolerance longer than the delay and the reload together does nothing while the
        // delay runs. Three steps later half a second is left again, and 0.51 is enough.
        magazine.ReloadWithImprecision(2); // no round is loaded during the cooldown
        Assert.Equal([0, 0, 0], Loaded(magazine, 3));
        magazine.ReloadWithImprecision(0.51f);
        Assert.Equal(1, magazine.LoadedAmmoCount);
    }

    [Fact]
    public void Instantly_added_rounds_restart_the_reload()
    {
        var magazine = CreateMagazine(new VehicleConfig { MaxAmmo = 4, ReloadPeriod = 1, ReloadingCooldown = 0 });
        magazine.ProcessRegularShot();
        magazine.ProcessRegularShot();
        Loaded(magazine, 2);

        // Another vehicle's event changes nothing: two rounds and half a reload remain.
        magazine.OnFastReloadEvent(characterId: 6, ammoCount: 3);
        Assert.Equal((2, 0.5f), (magazine.LoadedAmmoCount, magazine.AmmoReloadProgress));

        // Two rounds plus three are capped at the maximum of four. The progress is dropped, and
        // the whole refill raises each event once.
        magazine.OnFastReloadEvent(characterId: 5, ammoCount: 3);
        Assert.Equal((4, 0f), (magazine.LoadedAmmoCount, magazine.AmmoReloadProgress));
        Assert.Equal(["reloaded", "full"], _news);

        magazine.Reload(1); // a full magazine raises no event
        Assert.Equal(2, _news.Count);
    }

    [Fact]
    public void Rage_speeds_up_all_timers_while_it_lasts()
    {
        var magazine = CreateMagazine(new VehicleConfig { MaxAmmo = 1, ReloadPeriod = 1, ReloadingCooldown = 0, ShootingCooldown = 0.4f });
        _vehicle.SetRageReloadSpeed(time: 1000, factor: 2);

        magazine.ProcessRegularShot();

        // At twice the speed a step of 0.25 s counts as 0.5 s, so two steps complete the reload.
        // The steps do not move the clock, so rage is still on.
        Assert.Equal([0, 1], Loaded(magazine, 2));
        Assert.True(magazine.CanShoot(isAbility: false, withoutCooldown: false));
        // This ends the rage of 1000 ms, and the reload takes its normal four steps.
        _time.Advance(TimeSpan.FromSeconds(1));
        magazine.ProcessRegularShot();
        Assert.Equal([0, 0, 0, 1], Loaded(magazine, 4));
    }

    [Fact]
    public void The_ability_has_a_half_second_cooldown_and_needs_no_ammo()
    {
        var magazine = CreateMagazine(new VehicleConfig { MaxAmmo = 1 });
        magazine.ProcessRegularShot();
        magazine.ProcessAbilityShot();

        _time.Advance(TimeSpan.FromMilliseconds(500));
        // The cooldown has to be exceeded: at exactly 500 ms the ability is still blocked.
        Assert.False(magazine.CanShoot(isAbility: true, withoutCooldown: false));
        _time.Advance(TimeSpan.FromMilliseconds(1));
        Assert.True(magazine.CanShoot(isAbility: true, withoutCooldown: false));
    }

    /// <summary>
    /// Building the array runs the steps at once, so calls that ignore the result still move the
    /// magazine on. A lazy sequence would do nothing there.
    /// </summary>
    private static int[] Loaded(VehicleReloading magazine, int steps) => [.. Enumerable.Range(0, steps).Select(_ =>
    {
        magazine.Update(Step);
        return magazine.LoadedAmmoCount;
    })];

    private VehicleReloading CreateMagazine(VehicleConfig config) =>
        new(_vehicle, config, () => _news.Add("full"), () => _news.Add("reloaded"));
}
