using Vek.Core.Content;
using Vek.Core.Json;
using Vek.Core.Logging;

namespace Vek.Toolkit.Unplaced.Import;

public enum ParserType
{
    SingleItem = 0,
    MultipleItems = 1,
    Localization = 2,
}

public enum ParseMode
{
    MakeNewConfig = 0,
    AppendToExistingConfig = 1,
}

/// <summary>Converts sheets to the text of one config file. Logs an error and returns null on failure.</summary>
public interface ISheetParser
{
    string? SheetsToString(IEnumerable<SheetItem> sheets, string configTypeName, string? sheetName, string? previousConfig);
}

/// <summary>Turns the designers' sheets into the JSON files that the game's configuration storages read.</summary>
public static class ConfigParser
{
    /// <summary>The cell parsers, in priority order. The first non-null result wins.</summary>
    public static IReadOnlyList<ITypeParser> TypeParsers { get; } =
    [
        new ListTypeParser(), new Vector2Parser(), new Vector3Parser(), new EnumTypeParser(),
        new FloatTypeParser(), new BoolTypeParser(), new StringTypeParser(), new BaseTypeParser(),
    ];

    /// <summary>Imports sheets into one config file. A failed import leaves the file unchanged.</summary>
    public static void Parse(
        IEnumerable<SheetItem> sheets,
        string? sheetName,
        string configTypeName,
        string configFilePath,
        ParserType parserType,
        ParseMode parseMode)
    {
        if (GetParser(parserType) is not { } parser)
        {
            Log.Error($"Parser {parserType} not found");
            return;
        }

        var previous = parseMode == ParseMode.AppendToExistingConfig ? LoadFromFile(configFilePath) : null;
        if (parser.SheetsToString(sheets, configTypeName, sheetName, previous) is { } config)
            SaveToFile(config, configFilePath);
    }

    public static ISheetParser? GetParser(ParserType parserType) => parserType switch
    {
        ParserType.SingleItem => new SingleConfigParser(),
        ParserType.MultipleItems => new MultipleConfigParser(),
        ParserType.Localization => new LocalizationParser(),
        _ => null,
    };

    /// <summary>
    /// Finds a config class by its JSON type name, with or without square brackets. Logs and returns null if it is unknown.
    /// </summary>
    public static Type? GetTargetType(string typeName)
    {
        if (JsonTypes.TryGetType(typeName, out var type) || JsonTypes.TryGetType($"[{typeName}]", out type))
            return type;

        Log.Error($"Type {typeName} not found in current assembly {typeof(ConfigParser).Module.Name}");
        return null;
    }

    public static string LoadFromFile(string path) => File.ReadAllText(path);

    public static void SaveToFile(string config, string path) => SafeFile.Write(path, config);

    /// <summary>Converts a cell to a type. Returns null if no parser can.</summary>
    internal static object? Convert(string cell, Type type) =>
        TypeParsers.Select(parser => parser.Convert(cell, type)).FirstOrDefault(value => value != null);

    internal static string WithoutBrackets(string name) => name.Replace("[", "").Replace("]", "");

    internal static string Refusal(string cell, Type type, string details) => $"Can't convert object {cell} to {type}. Details:\n{details}";

    internal static string CellAt(List<string> row, int column) => column < row.Count ? row[column] : "";

    /// <summary>Finds a sheet by title, ignoring case. Logs and returns null if it is missing.</summary>
    internal static SheetItem? FindSheet(IEnumerable<SheetItem> sheets, string? sheetName, string parserName)
    {
        if (sheetName == null)
        {
            Log.Error($"{parserName} parser :: sheetName is null");
            return null;
        }

        var sheet = sheets.FirstOrDefault(sheet => sheet.SheetTitle.Equals(sheetName, StringComparison.OrdinalIgnoreCase));
        if (sheet == null)
            Log.Error($"{parserName} parser :: {sheetName} not found");

        return sheet;
    }
}
