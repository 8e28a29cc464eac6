using System.Diagnostics.CodeAnalysis;
using Vek.Core.Collections;

namespace Grimtread.Model.Battle;

/// <summary>
/// Tables of characters and shots have keys of one byte, boxed. Each byte is boxed once, as the rules ask these tables in every tick.
/// </summary>
internal static class ByteKeys
{
    private static readonly object[] Boxed = [.. Enumerable.Range(0, 256).Select(key => (object)(byte)key)];

    public static void Set(this DataTable table, byte key, object value) => table[Boxed[key]] = value;

    public static bool Has(this DataTable table, byte key) => table.ContainsKey(Boxed[key]);

    public static bool Delete(this DataTable table, byte key) => table.Remove(Boxed[key]);

    /// <summary>Fails when there is nothing under the key.</summary>
    public static T Get<T>(this DataTable table, byte key) => (T)table[Boxed[key]];

    /// <summary>Fails when there is something of another type.</summary>
    public static bool TryGet<T>(this DataTable table, byte key, [MaybeNullWhen(false)] out T value)
    {
        var isThere = table.TryGetValue(Boxed[key], out var found);
        value = isThere ? (T)found! : default;
        return isThere;
    }
}
