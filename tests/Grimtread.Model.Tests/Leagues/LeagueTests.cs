/*
 * Checks that league unlocks are read into the right subclasses, answer for their own target alone
 * and are written back with a type name.
 */
using Grimtread.Model.Equipment;
using Grimtread.Model.Leagues;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Tests.Leagues;

public sealed class LeagueTests
{
    [Fact]
    public void Each_unlock_opens_the_one_thing_that_it_names()
    {
        var league = JsonSettings.ReadContent<LeagueConfig>(
            """
            {"trophy": {"min": 100, "max": 299}, "unlocks": [
                {"__type": "league_unlock_vehicle", "vehicle_config": "vehicle_anti_aircraft"},
                {"__type": "league_unlock_gear", "gear_config": "gear_engine_hardened"},
                {"__type": "league_unlock_commander", "commander_config": "Commander_US_2"}]}
            """)!;

        // IsUnlockFor is chosen by the type of the identifier, and an unlock of another kind
        // answers false. The results follow the order of the list in the file.
        Assert.Equal([true, false, false], league.Unlocks.Select(unlock => unlock.IsUnlockFor(VehicleConfig.Identifier.AntiAircraft)));
        Assert.Equal([false, true, false], league.Unlocks.Select(unlock => unlock.IsUnlockFor(GearConfig.Identifier.GearEngineHardened)));
        Assert.Equal([false, false, true], league.Unlocks.Select(unlock => unlock.IsUnlockFor(CommanderConfig.Identifier.CommanderUS2)));
        // The list does have a vehicle unlock, so this shows that the identifier is compared and
        // not just the kind.
        Assert.DoesNotContain(league.Unlocks, unlock => unlock.IsUnlockFor(VehicleConfig.Identifier.TankAcid));
        // Passing the base class as the declared type makes the serializer write "$type";
        // "unlock_type" appears although the input had none.
        Assert.Equal(
            """{"$type":"league_unlock_gear","unlock_type":1,"gear_config":"gear_engine_hardened"}""",
            JsonConvert.SerializeObject(league.Unlocks[1], typeof(LeagueUnlock.Base), JsonSettings.AutoSettings));
        Assert.Empty(new LeagueConfig().Unlocks);
    }
}
