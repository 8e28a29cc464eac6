using System.Diagnostics.CodeAnalysis;
using Vek.Core.Collections;

namespace Vek.Cloud.Rooms;

/// <summary>Finds out what changed in the tables of rooms and groups, and takes changes over.</summary>
public static class IDatatableExtention
{
    public static bool ContainsKey(this IDataTable table, object key) => table.Exist(key);

    public static bool TryGetValue(this IDataTable table, object key, [NotNullWhen(true)] out object? value)
    {
        value = table.Exist(key) ? table[key] : null;
        return value != null;
    }

    /// <summary>Takes over every entry of the other table.</summary>
    public static void Merge(this IDataTable? table, IDataTable? adder)
    {
        if (table == null || adder == null || ReferenceEquals(table, adder))
            return;

        foreach (var (key, value) in (DataTable)adder)
            table[key] = value;
    }

    /// <summary>The entries of the new table that the old one lacks or has with another value.</summary>
    public static DataTable Changes(this IDataTable oldTable, IDataTable newTable)
    {
        var changes = new DataTable();
        foreach (var (key, value) in (DataTable)newTable)
        {
            if (!oldTable.TryGetValue(key, out var oldValue) || !value.Equals(oldValue))
                changes[key] = value;
        }

        return changes;
    }
}

public static class DataTableComparator
{
    /// <summary>Whether <see cref="IDatatableExtention.Merge"/> would change the origin.</summary>
    public static bool IsMergeDiffer(IDataTable origin, IDataTable? other) => other != null && origin.Changes(other).Count > 0;
}
