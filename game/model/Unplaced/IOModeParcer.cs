using Grimtread.Model.Vehicles;
using Grimtread.Model.Waves;
using System.Globalization;
using Vek.Core.Collections;
using Vek.Core.Logging;

namespace Grimtread.Model.Unplaced;

/// <summary>
/// Reads the sheet in which the waves are balanced. A column belongs to one vehicle and one value: "#" begins the row that names the
/// vehicles, "##" the row that names the values, and each row below is a wave. "ignore" ends a row.
/// </summary>
public static class IOModeParcer
{
    public const string SheetName = "#io_waves";

    /// <summary>Reads the rows of a spreadsheet, using a credentials file. The game itself has no implementation.</summary>
    public delegate List<List<string>> SheetLoader(string sheetName, string document, string credentials);

    public static SheetLoader LoadSheet { get; set; } = static (_, _, _) => throw new NotSupportedException("no sheet source is set");

    /// <summary>Replaces the storage's contents with the spreadsheet's.</summary>
    public static void UpdateStorage(IOModeConfigStorage storage)
    {
        try
        {
            var services = OutsideServices.Current;
            var values = ParseIOWavesValues(LoadSheet(SheetName, services.WaveSheetDocument, services.WaveSheetCredentials));
            storage.Clear();
            foreach (var (vehicle, waves) in values)
                storage.Replace(vehicle, waves);
        }
        catch (Exception exception)
        {
            Log.Error("io storage updating failed: " + exception.Message);
        }
    }

    public static Dictionary<VehicleConfig.Identifier, Dictionary<string, List<int>>> ParseIOWavesValues(IEnumerable<List<string>> rows)
    {
        Log.Error("parse io waves: health");
        var result = new Dictionary<VehicleConfig.Identifier, Dictionary<string, List<int>>>();
        var vehicles = new Dictionary<int, VehicleConfig.Identifier>();
        var names = new Dictionary<int, string>();
        foreach (var row in rows)
        {
            var namesVehicles = false;
            var namesValues = false;
            for (var column = 0; column < row.Count; column++)
            {
                var cell = row[column];
                if (namesVehicles && ConvertToVehicleIdentifier(cell) is var named and not VehicleConfig.Identifier.Undefined)
                {
                    vehicles[column] = named;
                    result[named] = [];
                }

                if (namesValues && cell.Length > 0 && vehicles.TryGetValue(column, out var owner))
                {
                    names[column] = cell;
                    result[owner][cell] = [];
                }

                if (cell == "ignore")
                    break;

                namesVehicles |= cell == "#";
                namesValues |= cell == "##";
                if (namesVehicles || namesValues)
                    continue;

                if (vehicles.TryGetValue(column, out var vehicle) && names.TryGetValue(column, out var name)
                    && result[vehicle].TryGetValue(name, out var waves))
                    AddWave(waves, cell);
            }
        }

        return result;
    }

    /// <summary>Parses a vehicle's exact JSON name; returns Undefined for anything else.</summary>
    public static VehicleConfig.Identifier ConvertToVehicleIdentifier(string text)
    {
        foreach (var identifier in Enum.GetValues<VehicleConfig.Identifier>())
        {
            if (identifier.GetJsonPropertyName() == text)
                return identifier;
        }

        return VehicleConfig.Identifier.Undefined;
    }

    private static void AddWave(List<int> waves, string cell)
    {
        if (int.TryParse(cell, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value))
            waves.Add(value);
        else
            Log.Error("invalid int value = '" + cell + "'");
    }
}
