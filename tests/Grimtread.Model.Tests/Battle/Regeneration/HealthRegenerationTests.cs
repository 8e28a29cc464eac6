/*
 * Checks when a damaged vehicle starts, pauses and stops regenerating. The constructor prepares a
 * started battle with a vehicle at 750 of 1000 health, and xUnit repeats that for each test. The
 * tests then read health second by second between shots, damage and switches of the system.
 */
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Regeneration;
using Grimtread.Model.Play;

namespace Grimtread.Model.Tests.Battle.Regeneration;

public sealed class HealthRegenerationTests : IDisposable
{
    private const int Second = 1000;

    private readonly TestBattle _battle = new();
    private readonly Vehicle _vehicle;

    public HealthRegenerationTests()
    {
        // Available only because the _battle field initializer has already loaded
        // PlayConfigStorage. The values mean a delay of 3 s, then 100 health each second.
        var config = PlayConfigStorage.PlayConfig;
        (config.RegenerationAwait, config.RegenerationPeriod, config.RegenerationPercentage) = (3, 1, 0.1f);
        _vehicle = _battle.AddVehicle();
        _battle.System<HealthRegenerationSystem>().EnableHeal(_vehicle.CharacterId);
        _battle.Start();
        _battle.Hurt(_vehicle, null, 250);
    }

    public void Dispose() => _battle.Dispose();

    [Fact]
    public void A_vehicle_out_of_combat_regenerates_to_full_health()
    {
        // The first heal comes when the delay ends, not a period later. The last one is capped:
        // 950 + 100 gives 1000.
        Assert.Equal([750, 750, 850, 950, 1000, 1000], HealthEverySecond(6));

        // Full health ends regeneration: the next damage restarts the delay.
        _battle.Hurt(_vehicle, null, 100);
        Assert.Equal([900, 900, 1000], HealthEverySecond(3));
    }

    [Fact]
    public void Firing_and_taking_damage_restart_the_delay()
    {
        Assert.Equal([750, 750, 850], HealthEverySecond(3));
        _battle.Shoot(_vehicle, 0, 10);
        Assert.Equal([850, 850], HealthEverySecond(2));
        // Two seconds after the shot, a heal is one second away. That it fails to come shows the
        // restart.
        _battle.Hurt(_vehicle, null, 50);
        Assert.Equal([800, 800, 900], HealthEverySecond(3));
    }

    [Fact]
    public void The_game_mode_decides_who_regenerates()
    {
        var system = _battle.System<HealthRegenerationSystem>();
        system.DisableHeal(_vehicle.CharacterId);
        Assert.Equal([750, 750, 750, 750], HealthEverySecond(4));

        system.EnableHeal(_vehicle.CharacterId);
        // The delay ran out while healing was disabled, so the first heal follows within a second.
        Assert.Equal([850], HealthEverySecond(1));

        system.Disable();
        Assert.Equal([850, 850], HealthEverySecond(2));
    }

    // One extra millisecond: timers fire when their time is exceeded, not when it is reached.
    private int[] HealthEverySecond(int seconds) => [.. Enumerable.Range(0, seconds).Select(_ =>
    {
        _battle.Tick(milliseconds: Second + 1);
        return _vehicle.Health;
    })];
}
