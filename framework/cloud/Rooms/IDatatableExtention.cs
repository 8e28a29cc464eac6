using System.Diagnostics.CodeAnalysis;
using Vek.Core.Collections;

namespace Vek.Cloud.Rooms;

/// <summary>Diffing and merging of room and group tables.</summary>
public static class IDatatableExtention
{
    public static bool ContainsKey(this IDataTable table, object key) => table.Exist(key);

    public static bool TryGetValue(this IDataTable table, object key, [NotNullWhen(true)] out object? value)
    {
        value = table.Exist(key) ? table[key] : null;
        return value != null;
    }

    /// <summary>Copies all entries of the other table into this one, overwriting existing keys.</summary>
    public static void Merge(this IDataTable? table, IDataTable? adder)
    {
        if (table == null || adder == null || ReferenceEquals(table, adder))
            return;

        foreach (var (key, value) in (DataTable)adder)
            table[key] = value;
    }

    /// <summary>Returns the entries of the new table that were added or changed.</summary>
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
