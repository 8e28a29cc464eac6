using System.Text;
using Newtonsoft.Json;

namespace Vek.Core.Collections;

public interface IDataTable
{
    object this[object key] { get; set; }

    bool Exist(object key);

    DataTable Clone();
}

/// <summary>Keys and values of any kind that a message can carry. Nested tables compare by content, arrays by identity.</summary>
public sealed class DataTable() : Dictionary<object, object>(KeyComparer.Instance), IDataTable
{
    /// <summary>How many tables may stand inside one another, the outermost included. Deeper ones are malformed.</summary>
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

    /// <summary>Copies nested tables too; every other value, arrays included, is shared.</summary>
    public DataTable Clone() => Clone(1);

    public override bool Equals(object? obj) => obj is DataTable other && Equals(this, other);

    // Tables change and are never keys: their hash code says nothing about what they hold.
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
            throw new InvalidOperationException($"data table :: more than {MaxDepth} tables inside one another");

        var copy = new DataTable();
        foreach (var (key, value) in this)
            copy.Add(key, value is DataTable table ? table.Clone(depth + 1) : value);

        return copy;
    }

    /// <summary>
    /// Gives numbers hash codes that nobody can foresee: a peer could otherwise send thousands of keys with the same one and keep the
    /// process busy for seconds.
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

        // The halves apart: the framework's own hash code is equal for all numbers whose halves are.
        private static int Mix(long number) => HashCode.Combine((int)number, (int)(number >> 32));
    }
}
