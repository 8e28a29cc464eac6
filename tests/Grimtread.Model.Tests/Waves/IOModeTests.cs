/*
 * Checks the per-wave enemy values: reading them from IOModeConfigStorage and replacing them from
 * a spreadsheet through IOModeParcer. A missing vehicle or key gives the factor 1 and a logged
 * error. The sheet test swaps the static loader IOModeParcer.LoadSheet, which other code shares,
 * so it has to be put back afterwards.
 */
using Grimtread.Model.Unplaced;
using Grimtread.Model.Vehicles;
using Grimtread.Model.Waves;
using Vek.Testing;

namespace Grimtread.Model.Tests.Waves;

public sealed class IOModeTests
{
    [Fact]
    public void Enemies_stop_scaling_after_the_last_wave_of_the_table()
    {
        var storage = ConfigFiles.Load<IOModeConfigStorage>("""{"vehicle_mlrs": {"health": [100, 150, 200]}}""");
        using var log = new LogCapture();

        // Waves count from 0, so wave 2 is the last entry, and wave 9 reuses its 200.
        Assert.Equal([100, 200, 200], new[] { 0, 2, 9 }.Select(wave => storage.GetHealth(VehicleConfig.Identifier.MLRS, wave)));
        Assert.Equal(1, storage.GetDamage(VehicleConfig.Identifier.MLRS, 0));
        Assert.Equal(1, storage.GetHealth(VehicleConfig.Identifier.Sniper, 0));
        Assert.Equal(["[Error] no 'damage' key for vehicle MLRS", "[Error] no 'health' key for vehicle Sniper"], log.Lines);
    }

    [Fact]
    public void A_sheet_has_a_column_for_each_value_of_each_vehicle()
    {
        // The first row names the vehicle and the second the value, with waves below. A column
        // ends at its first cell that is not a number, so the sniper's 300 after "x" is lost. The
        // unknown "somebody" is left out.
        List<List<string>> rows =
        [
            ["#", "vehicle_mlrs", "vehicle_mlrs", "vehicle_sniper", "somebody"],
            ["##", "health", "damage", "health", "health"],
            ["", "100", "7", "200", "1"],
            ["", "110", "8", "x", "1"],
            ["", "120", "ignore", "300"],
        ];
        var storage = ConfigFiles.Load<IOModeConfigStorage>("""{"vehicle_boss": {"health": [1]}}""");
        using var log = new LogCapture();
        var shipped = IOModeParcer.LoadSheet;

        IOModeParcer.UpdateStorage(storage);
        Assert.Equal([VehicleConfig.Identifier.Boss], storage.GetKeys()); // a game without sheets keeps its waves
        Assert.StartsWith("[Error] io storage updating failed", Assert.Single(log.Lines));

        // A successful update replaces the whole content, so Boss disappears, whereas the failed
        // one before it left the storage untouched.
        IOModeParcer.LoadSheet = (sheet, _, _) => sheet == "#io_waves" ? rows : [];
        IOModeParcer.UpdateStorage(storage);
        IOModeParcer.LoadSheet = shipped;

        Assert.Equal([VehicleConfig.Identifier.MLRS, VehicleConfig.Identifier.Sniper], storage.GetKeys());
        Assert.Equal([100, 110, 120], storage.GetConfig(VehicleConfig.Identifier.MLRS)!["health"]);
        Assert.Equal([7, 8], storage.GetConfig(VehicleConfig.Identifier.MLRS)!["damage"]);
        Assert.Equal([200], storage.GetConfig(VehicleConfig.Identifier.Sniper)!["health"]);
        Assert.Equal("[Error] invalid int value = 'x'", log.Lines[^1]);
    }
}
