/*
 * Turns a table into a dictionary of entries, keyed by the first column, and serializes it.
 * SheetsToString starts from the previous config, if there is one, and ReadTable then adds to its
 * data row by row. ColumnsOf decides which column feeds which field, ReadRow converts the cells
 * into an entry, and Store adds that entry or merges it with the one already there. No instance of
 * the config class is created, so an entry holds only the values that its row supplied.
 */
using Newtonsoft.Json;
using Vek.Core.Json;
using Vek.Core.Logging;
using Vek.Core.Unplaced;

namespace Vek.Toolkit.Unplaced.Import;

/// <summary>
/// Parses a sheet with one object per row, keyed by the first column. If the second column is "__type", each row names its own class.
/// Columns without a header hold row-specific fields as "name:value".
/// </summary>
public sealed class MultipleConfigParser : ISheetParser
{
    private const string TypeMark = "__type";

    public string? SheetsToString(IEnumerable<SheetItem> sheets, string configTypeName, string? sheetName, string? previousConfig)
    {
        if (ConfigParser.FindSheet(sheets, sheetName, "multiple") is not { } sheet
            || ConfigParser.GetTargetType(configTypeName) is not { } type)
        {
            return null;
        }

        // ReadTable changes this data in place, so previous entries whose keys are not in the
        // sheet survive.
        var config = previousConfig == null ? new ConfigModel() : ReadConfig(previousConfig);
        ReadTable(sheet.SheetData, type, config.Data);
        return JsonConvert.SerializeObject(config, Formatting.Indented, JsonConverters.Settings);
    }

    // Read plain values only, so that date-like strings and type names are preserved as they are.
    private static ConfigModel ReadConfig(string text) => JsonConvert.DeserializeObject<ConfigModel>(text, new JsonSerializerSettings
    {
        DateParseHandling = DateParseHandling.None,
        MetadataPropertyHandling = MetadataPropertyHandling.Ignore,
    }) ?? new ConfigModel();

    private static void ReadTable(List<List<string>> table, Type type, Dictionary<string, Dictionary<string, object?>> data)
    {
        // The header is padded to the widest row, so that cells beyond the last title count as
        // columns without a header. With 3 titles and a row of 5 cells, columns 3 and 4 are added.
        // This changes the sheet's own list.
        var header = table[0];
        while (header.Count < table.Max(row => row.Count))
            header.Add("");

        var isTyped = ConfigParser.CellAt(header, 1) == TypeMark;
        // In an untyped table this mapping serves all rows; in a typed one it is replaced for each
        // row, because classes differ in their fields.
        var columns = ColumnsOf(header, type);
        for (var row = 1; row < table.Count; row++)
        {
            var cells = table[row];
            // The first cell is the key, so a row without cells, such as a blank CSV line gives,
            // can't be stored.
            if (cells.Count == 0)
                throw new FormatException($"Row {row} is empty");

            var entry = new Dictionary<string, object?>();
            if (isTyped)
            {
                var typeName = ConfigParser.CellAt(cells, 1);
                entry[TypeMark] = typeName;
                // GetTargetType only logs an unknown name; throwing here ends the import before
                // anything is saved.
                type = ConfigParser.GetTargetType(typeName) ?? throw new FormatException($"Row {row} names no known type");
                columns = ColumnsOf(header, type);
            }

            ReadRow(cells, row, type, columns, entry);
            Store(data, cells[0], entry);
        }
    }

    private static void ReadRow(
        List<string> cells, int row, Type type, List<(ConfigField? Field, int Column)> columns, Dictionary<string, object?> entry)
    {
        // Columns past the end of a short row are skipped. A cell that is present but empty is
        // still converted if it has a field: a string becomes "", and an enum its lowest member.
        foreach (var (field, column) in columns.Where(place => place.Column < cells.Count))
        {
            if (field != null)
                Add(entry, field.JsonName, cells[column], field);
            else if (cells[column].Length > 0)
                ReadFreeCell(cells[column], row, column, type, entry);
        }
    }

    private static void ReadFreeCell(string cell, int row, int column, Type type, Dictionary<string, object?> entry)
    {
        // Exactly two non-empty parts are required: "speed:5" passes, while "speed:" and "a:b:c"
        // are logged and skipped.
        if (cell.Split(':', StringSplitOptions.RemoveEmptyEntries) is not [var name, var value])
            Log.Error($"Wrong format for dynamic type in row {row} column {column}");
        else if (ConfigField.Of(type).Find(field => field.IsNamed(name)) is { } field)
            Add(entry, name, value, field);
        else
            Log.Error($"no field {name} in type {type}");
    }

    private static void Add(Dictionary<string, object?> entry, string name, string cell, ConfigField field)
    {
        // A cell that can't be converted adds nothing, so when Store merges the entry, the old
        // value stays.
        if (ConfigParser.Convert(cell, field.Type) is { } value)
            entry[name] = value;
    }

    /// <summary>Maps fields to their columns, followed by the columns without a header.</summary>
    private static List<(ConfigField? Field, int Column)> ColumnsOf(List<string> header, Type type)
    {
        var columns = new List<(ConfigField? Field, int Column)>();
        foreach (var field in ConfigField.Of(type))
        {
            // The search goes on after a match, so a title that occurs twice feeds the field twice
            // and the later converted value wins.
            for (var column = 0; column < header.Count; column++)
            {
                if (field.IsNamed(header[column]))
                    columns.Add((field, column));
            }
        }

        // Column 0 holds the key, so it is never treated as a column of "name:value" cells.
        for (var column = 1; column < header.Count; column++)
        {
            if (header[column].Length == 0)
                columns.Add((null, column));
        }

        return columns;
    }

    // Merges a row into the existing entry for its key. The row's values take precedence.
    private static void Store(Dictionary<string, Dictionary<string, object?>> data, string key, Dictionary<string, object?> entry)
    {
        // The key may come from the previous config or from an earlier row of the same sheet.
        if (!data.TryGetValue(key, out var old))
        {
            data.Add(key, entry);
            return;
        }

        Log.Info("Override values for " + key);
        var merged = new Dictionary<string, object?>();
        if (entry.Remove(TypeMark, out var type))
            merged.Add(TypeMark, type);

        // The old values go in before the row's, so old a=1, b=2 and a row with b=3 give a=1, b=3.
        merged.AddRange(old);
        foreach (var (name, value) in entry)
            merged[name] = value;

        data[key] = merged;
    }

    private sealed class ConfigModel
    {
        /// <summary>
        /// Parsing doesn't touch this value; it is only carried over from the previous config.
        /// </summary>
        [JsonProperty("default_config")]
        public string? DefaultConfig { get; set; }

        [JsonProperty("data")]
        public Dictionary<string, Dictionary<string, object?>> Data { get; set; } = [];
    }
}
