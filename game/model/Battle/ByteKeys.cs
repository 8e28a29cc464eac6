using System.Diagnostics.CodeAnalysis;
using Vek.Core.Collections;

namespace Grimtread.Model.Battle;

/// <summary>
/// Accesses the data tables of characters and shots by byte keys. The boxed keys are cached, since the tables are read every tick.
/// </summary>
internal static class ByteKeys
{
    private static readonly object[] Boxed = [.. Enumerable.Range(0, 256).Select(key => (object)(byte)key)];

    public static void Set(this DataTable table, byte key, object value) => table[Boxed[key]] = value;

    public static bool Has(this DataTable table, byte key) => table.ContainsKey(Boxed[key]);

    public static bool Delete(this DataTable table, byte key) => table.Remove(Boxed[key]);

    /// <summary>Returns the value under a key; throws if there is none.</summary>
    public static T Get<T>(this DataTable table, byte key) => (T)table[Boxed[key]];

    /// <summary>Looks up the value under a key; throws if it has another type.</summary>
    public static bool TryGet<T>(this DataTable table, byte key, [MaybeNullWhen(false)] out T value)
    {
        var isThere = table.TryGetValue(Boxed[key], out var found);
        value = isThere ? (T)found! : default;
        return isThere;
    }
}
