/*
 * Carries translations from a local JSON file back into the sheets, the reverse of
 * LocalizationParser. SheetUpdater.Update reads the file and passes its text to
 * LocalizationUpdater.GetSheets, which assigns texts to sheets by the start of their keys. For
 * each text, CellOf restores the key's form in the sheet, RowOf finds or adds the row and Write
 * sets the cell. The given sheets are changed in place, and only those with matching texts are
 * returned.
 */
using Newtonsoft.Json;
using Vek.Core.Logging;

namespace Vek.Toolkit.Unplaced.Import;

/// <summary>Merges a local file into the designers' sheets, for uploading.</summary>
public interface ISheetUpdater
{
    List<SheetItem> GetSheets(IEnumerable<SheetItem> remoteSheets, string configTypeName, string? sheetName, string? localConfig);
}

public static class SheetUpdater
{
    public static List<SheetItem> Update(
        IEnumerable<SheetItem> remoteSheets, string configTypeName, string? sheetName, ParserType type, string filePath)
    {
        if (type == ParserType.Localization)
            return new LocalizationUpdater().GetSheets(remoteSheets, configTypeName, sheetName, LoadFromFile(filePath));

        Log.Error($"Parser {type} not found");
        return [];
    }

    public static string LoadFromFile(string path) => File.ReadAllText(path);
}

/// <summary>Writes a language file's translations into that language's column, adding rows for new keys.</summary>
public sealed class LocalizationUpdater : ISheetUpdater
{
    public List<SheetItem> GetSheets(IEnumerable<SheetItem> remoteSheets, string configTypeName, string? sheetName, string? localConfig)
    {
        // A null config, a JSON null and null data all give no texts, and so an empty result.
        var texts = localConfig == null ? [] : JsonConvert.DeserializeObject<ConfigModel>(localConfig)?.Data ?? [];
        var all = remoteSheets.ToList();
        var updated = new List<SheetItem>();
        foreach (var sheet in all)
        {
            // With several sheets, the key "[ui_ok]" belongs to the sheet "ui"; with one sheet,
            // keys have no title and all texts belong to it.
            var keyStart = all.Count == 1 ? "[" : $"[{sheet.SheetTitle}_";
            var own = texts.Where(pair => all.Count == 1 || pair.Key.Contains(keyStart)).ToList();
            if (own.Count == 0)
                continue;

            // The title must match exactly, including case. Sheets without matching texts were
            // skipped above, so they need no such column.
            var column = sheet.SheetData[0].IndexOf(configTypeName);
            if (column < 0)
                throw new FormatException($"The sheet \"{sheet.SheetTitle}\" has no column \"{configTypeName}\"");

            // For the start "[ui_", the key "[ui_hi {0}]" is looked up as the cell "hi {{0}}".
            foreach (var (key, text) in own)
                Write(RowOf(sheet.SheetData, CellOf(key, keyStart)), column, text);

            updated.Add(sheet);
        }

        return updated;
    }

    // Sheets store keys as format strings, with braces doubled.
    private static string CellOf(string key, string keyStart) =>
        key.Replace(keyStart, "").Replace("]", "").Replace("{", "{{").Replace("}", "}}");

    private static List<string> RowOf(List<List<string>> table, string cell)
    {
        // A new row starts with the key alone, and Write then widens it.
        var row = table.Find(cells => cells.Count >= 2 && cells[0] == cell);
        if (row == null)
            table.Add(row = [cell]);

        return row;
    }

    private static void Write(List<string> row, int column, string text)
    {
        // Empty cells keep the text under its language: for column 3, a row with only a key grows
        // to 4 cells.
        while (row.Count <= column)
            row.Add("");

        row[column] = text;
    }

    private sealed class ConfigModel
    {
        [JsonProperty("default_config")]
        public string? DefaultConfig { get; set; }

        [JsonProperty("data")]
        public Dictionary<string, string> Data { get; set; } = [];
    }
}
