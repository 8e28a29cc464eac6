using Newtonsoft.Json;
using System.Globalization;
using Vek.Core.Logging;

namespace Vek.Toolkit.Unplaced.Import;

/// <summary>
/// Builds one language's file from all sheets, which have a row per key and a column per language. With several sheets, each key is
/// prefixed with its sheet's title.
/// </summary>
public sealed class LocalizationParser : ISheetParser
{
    public string? SheetsToString(IEnumerable<SheetItem> sheets, string configTypeName, string? sheetName, string? previousConfig)
    {
        var all = sheets.ToList();
        var languages = new Dictionary<string, Dictionary<string, string>>();
        foreach (var sheet in all)
        {
            for (var row = 1; row < sheet.SheetData.Count; row++)
                ReadRow(sheet, row, all.Count == 1 ? "" : sheet.SheetTitle + "_", languages);
        }

        if (languages.TryGetValue(configTypeName, out var texts))
            return JsonConvert.SerializeObject(new { data = texts }, Formatting.Indented);

        Log.Error("no language for type " + configTypeName);
        return null;
    }

    private static void ReadRow(SheetItem sheet, int row, string keyStart, Dictionary<string, Dictionary<string, string>> languages)
    {
        var header = sheet.SheetData[0];
        var cells = sheet.SheetData[row];
        if (cells.Count == 0 || cells.Count > header.Count)
            throw new FormatException($"Row {row} of \"{sheet.SheetTitle}\" has {cells.Count} cells; its header has {header.Count}");

        // Keys are written as format strings, with braces doubled.
        var key = "[" + string.Format(CultureInfo.InvariantCulture, keyStart + cells[0], []) + "]";
        for (var column = 1; column < cells.Count; column++)
        {
            var language = header[column].ToLowerInvariant();
            if (!languages.TryGetValue(language, out var texts))
                languages.Add(language, texts = []);

            if (!texts.TryAdd(key, cells[column]))
                throw new FormatException($"The key {key} is duplicated in the language \"{language}\"");
        }
    }
}
