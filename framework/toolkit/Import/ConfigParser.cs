using Vek.Core.Content;
using Vek.Core.Json;
using Vek.Core.Logging;

namespace Vek.Toolkit.Import;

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

/// <summary>Makes the text of one configuration file out of sheets; none, after an error line, when they don't give it.</summary>
public interface ISheetParser
{
    string? SheetsToString(IEnumerable<SheetItem> sheets, string configTypeName, string? sheetName, string? previousConfig);
}

/// <summary>Turns the designers' sheets into the JSON files that the game's configuration storages read.</summary>
public static class ConfigParser
{
    /// <summary>Tried in this order; the first that makes something of a cell has the say.</summary>
    public static IReadOnlyList<ITypeParser> TypeParsers { get; } =
    [
        new ListTypeParser(), new Vector2Parser(), new Vector3Parser(), new EnumTypeParser(),
        new FloatTypeParser(), new BoolTypeParser(), new StringTypeParser(), new BaseTypeParser(),
    ];

    /// <summary>Writes one file. A failed import leaves it as it was.</summary>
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

    /// <summary>The configuration class with this JSON type name, written with or without its square brackets.</summary>
    public static Type? GetTargetType(string typeName)
    {
        if (JsonTypes.TryGetType(typeName, out var type) || JsonTypes.TryGetType($"[{typeName}]", out type))
            return type;

        Log.Error($"Type {typeName} not found in current assembly {typeof(ConfigParser).Module.Name}");
        return null;
    }

    public static string LoadFromFile(string path) => File.ReadAllText(path);

    public static void SaveToFile(string config, string path) => SafeFile.Write(path, config);

    /// <summary>The cell as a value of the type; none when no parser can make one.</summary>
    internal static object? Convert(string cell, Type type) =>
        TypeParsers.Select(parser => parser.Convert(cell, type)).FirstOrDefault(value => value != null);

    internal static string WithoutBrackets(string name) => name.Replace("[", "").Replace("]", "");

    internal static string Refusal(string cell, Type type, string details) => $"Can't convert object {cell} to {type}. Details:\n{details}";

    internal static string CellAt(List<string> row, int column) => column < row.Count ? row[column] : "";

    /// <summary>The sheet of this title, in whatever letters; none, after an error line, without one.</summary>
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
