/*
 * Builds one root object from many sheets and serializes it under "data". For each prefixed sheet,
 * SheetsToString resolves the class named by the rest of the title, finds the root's field of that
 * type, has ObjectSheet fill a new instance and stores it there. The sheetName and previousConfig
 * arguments play no part.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vek.Core.Json;
using Vek.Core.Logging;

namespace Vek.Toolkit.Unplaced.Import;

/// <summary>Parses the whole game config. A sheet named "game_" plus a class's JSON name fills the field of that class.</summary>
public sealed class GameConfigParser : ISheetParser
{
    private const string SheetPrefix = "game_";

    public string? SheetsToString(IEnumerable<SheetItem> sheets, string configTypeName, string? sheetName, string? previousConfig)
    {
        if (ConfigParser.GetTargetType(configTypeName) is not { } rootType)
            return null;

        var root = Activator.CreateInstance(rootType)!;
        foreach (var sheet in sheets.Where(sheet => sheet.SheetTitle.Contains(SheetPrefix)))
        {
            var type = ConfigParser.GetTargetType(sheet.SheetTitle.Replace(SheetPrefix, ""));
            // An unknown class gives a null type, which equals no field's type, so the sheet is
            // skipped.
            if (ConfigField.Of(rootType).Find(field => field.Type == type) is not { } target)
                continue;

            if (sheet.SheetData.Count == 0)
            {
                Log.Error("empty table " + sheet.SheetTitle);
                continue;
            }

            // Names missing from the sheet keep the values that the constructor gave them.
            var part = Activator.CreateInstance(target.Type)!;
            ObjectSheet.Fill(part, sheet.SheetData);
            target.Set(root, part);
        }

        return new JObject { ["data"] = JObject.FromObject(root, JsonSerializer.Create(JsonSettings.AutoSettings)) }.ToString();
    }
}
