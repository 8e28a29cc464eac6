using Newtonsoft.Json;
using Vek.Core.Json;

namespace Vek.Toolkit.Unplaced.Import;

/// <summary>Parses one object from a sheet with names in the first column and values in the second.</summary>
public sealed class SingleConfigParser : ISheetParser
{
    public string? SheetsToString(IEnumerable<SheetItem> sheets, string configTypeName, string? sheetName, string? previousConfig)
    {
        if (ConfigParser.FindSheet(sheets, sheetName, "single") is not { } sheet
            || ConfigParser.GetTargetType(configTypeName) is not { } type)
        {
            return null;
        }

        var config = Activator.CreateInstance(type)!;
        ObjectSheet.Fill(config, sheet.SheetData);
        return JsonConvert.SerializeObject(config, JsonSettings.AutoSettings);
    }
}
