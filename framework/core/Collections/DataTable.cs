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
public sealed class DataTable : Dictionary<object, object>, IDataTable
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
}
