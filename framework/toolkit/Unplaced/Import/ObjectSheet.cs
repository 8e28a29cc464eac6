using Vek.Core.Logging;

namespace Vek.Toolkit.Unplaced.Import;

/// <summary>
/// Reads an object from a sheet with field names in the first column. A simple value is next to its name. A nested object has its field
/// names next to its name, a list of objects has them in the next row, and the values are below them.
/// </summary>
internal static class ObjectSheet
{
    public static void Fill(object target, List<List<string>> table)
    {
        foreach (var field in ConfigField.Of(target.GetType()))
        {
            var row = table.FindIndex(cells => field.IsNamed(ConfigParser.CellAt(cells, 0)));
            if (row >= 0)
                Assign(target, field, Read(field.Type, table, row), row);
        }
    }

    private static object? Read(Type type, List<List<string>> table, int row)
    {
        var cell = ConfigParser.CellAt(table[row], 1);
        if (IsSimple(type))
            return ConfigParser.Convert(cell, type);

        if (!type.IsGenericType)
            return ReadItem(type, table[row], CellsOf(table, row + 1), row + 1);

        return cell.Length > 0 ? ConfigParser.Convert(cell, type) : ReadList(type, table, row + 1);
    }

    private static System.Collections.IList ReadList(Type type, List<List<string>> table, int header)
    {
        var items = (System.Collections.IList)Activator.CreateInstance(type)!;
        for (var row = header + 1; row < table.Count && FirstCellOf(table, row).Length == 0; row++)
            items.Add(ReadItem(type.GetGenericArguments()[0], table[header], table[row], row));

        return items;
    }

    private static object ReadItem(Type type, List<string> header, List<string> values, int row)
    {
        var item = Activator.CreateInstance(type)!;
        foreach (var field in ConfigField.Of(type))
        {
            var column = header.FindIndex(Math.Min(1, header.Count), field.IsNamed);
            if (column >= 0)
                Assign(item, field, ConfigParser.Convert(ConfigParser.CellAt(values, column), field.Type), row);
        }

        return item;
    }

    private static void Assign(object target, ConfigField field, object? value, int row)
    {
        if (value == null)
            return; // the field keeps its default

        try
        {
            field.Set(target, value);
        }
        catch (ArgumentException)
        {
            Log.Error($"Error in parsing row {row} column {field.JsonName}");
            throw;
        }
    }

    private static bool IsSimple(Type type) => type.IsValueType || type == typeof(string);

    private static List<string> CellsOf(List<List<string>> table, int row) => row < table.Count ? table[row] : [];

    private static string FirstCellOf(List<List<string>> table, int row) =>
        table[row].Count > 0 ? table[row][0] : throw new FormatException($"Row {row} is empty");
}
