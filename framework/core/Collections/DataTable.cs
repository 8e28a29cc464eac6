using System.Text;
using Newtonsoft.Json;

namespace Vek.Core.Collections;

public interface IDataTable
{
    object this[object key] { get; set; }

    bool Exist(object key);

    DataTable Clone();
}

/// <summary>
/// Dictionary of any keys and values that can be serialized in a message. Nested tables compare by content, arrays by reference.
/// </summary>
public sealed class DataTable() : Dictionary<object, object>(KeyComparer.Instance), IDataTable
{
    /// <summary>Maximum nesting depth, counting the outermost table. Deeper tables are treated as malformed.</summary>
    public const int MaxDepth = 32;

    public static bool IsSimpleTypeArray(Type valueType) =>
        valueType == typeof(byte[]) || valueType == typeof(int[]) || valueType == typeof(float[]) ||
        valueType == typeof(short[]) || valueType == typeof(long[]);

    public static bool Equals(DataTable? origin, DataTable? other)
    {
        if (origin is null || other is null)
            return origin is null && other is null;

        if (origin.Count != other.Count)
            return false;

        foreach (var (key, value) in other)
        {
            if (!origin.TryGetValue(key, out var own) || !object.Equals(own, value))
                return false;
        }

        return true;
    }

    public bool Exist(object key) => ContainsKey(key);

    /// <summary>Copies the table and its nested tables. All other values, including arrays, are shared with the copy.</summary>
    public DataTable Clone() => Clone(1);

    public override bool Equals(object? obj) => obj is DataTable other && Equals(this, other);

    // Tables are mutable and never used as keys, so the hash code ignores their content.
    public override int GetHashCode() => base.GetHashCode();

    public override string ToString()
    {
        var text = new StringBuilder();
        foreach (var (key, value) in this)
        {
            text.Append('\n').Append(key).Append(" <=> ");
            if (value is byte[] bytes)
                text.Append('[').AppendJoin(string.Empty, bytes.Select(b => b + ", ")).Append(']');
            else
                text.Append(value != null && IsSimpleTypeArray(value.GetType()) ? JsonConvert.SerializeObject(value) : value);
        }

        return text.ToString();
    }

    private DataTable Clone(int depth)
    {
        if (depth > MaxDepth)
            throw new InvalidOperationException($"data table :: more than {MaxDepth} nested tables");

        var copy = new DataTable();
        foreach (var (key, value) in this)
            copy.Add(key, value is DataTable table ? table.Clone(depth + 1) : value);

        return copy;
    }

    /// <summary>
    /// Randomizes the hash codes of numeric keys to prevent hash flooding: a peer could otherwise stall the process for seconds by sending
    /// thousands of colliding keys.
    /// </summary>
    private sealed class KeyComparer : IEqualityComparer<object>
    {
        public static readonly KeyComparer Instance = new();

        public new bool Equals(object? key, object? other) => object.Equals(key, other);

        public int GetHashCode(object key) => key switch
        {
            long number => Mix(number),
            double number => Mix(double.IsNaN(number) ? 0 : BitConverter.DoubleToInt64Bits(number + 0.0)), // -0 equals 0
            _ => HashCode.Combine(key.GetHashCode()),
        };

        // Hash the halves separately: long.GetHashCode XORs them, which makes collisions trivial to construct.
        private static int Mix(long number) => HashCode.Combine((int)number, (int)(number >> 32));
    }
}
