using Vek.Core.Collections;
using Vek.Core.Logging;

namespace Vek.Network.TransmitProtocol;

/// <summary>
/// A table of universal values. Asked for before it is set, it comes into being empty, so that it can be filled in place.
/// </summary>
public abstract class TableParam<T>(bool isOptional) : BaseParam(isOptional), IObjectParam
    where T : class, new()
{
    private T? _value;

    /// <summary>Setting it stores a copy.</summary>
    public T Value
    {
        get
        {
            if (_value == null)
                Store(new T());

            CheckInitialized();
            return _value!;
        }

        set => Store(value == null ? new T() : Copy(value));
    }

    object? IObjectParam.Value
    {
        get => Value;
        set => Value = (T)value!;
    }

    /// <summary>What is said when a table that nobody set has to be sent.</summary>
    private protected abstract string UnsetReport { get; }

    public override void Write(IWriter writer)
    {
        if (_value == null)
            Log.Error(UnsetReport + DebugData);

        using var level = Nesting<DataTable>.Enter(DataTable.MaxDepth);
        WriteEntries(writer, _value ?? new T()); // an empty one, or the receiver would lose its place in the message
    }

    public override void Read(IReader reader)
    {
        using var level = Nesting<DataTable>.Enter(DataTable.MaxDepth);
        var table = new T();
        ReadEntries(reader, table);
        Store(table);
    }

    public override void Cleanup()
    {
        _value = null;
        base.Cleanup();
    }

    private protected abstract T Copy(T table);

    private protected abstract void WriteEntries(IWriter writer, T table);

    private protected abstract void ReadEntries(IReader reader, T table);

    private void Store(T table)
    {
        _value = table;
        IsInitialized = true;
    }
}

/// <summary>A table with keys of one byte, at most 255 entries.</summary>
public sealed class ByteTableParam(bool isOptional = false) : TableParam<Dictionary<byte, object>>(isOptional)
{
    private static readonly CountPrefix Count = new(byte.MaxValue);

    private protected override string UnsetReport => "value is not set, debug data = ";

    private protected override Dictionary<byte, object> Copy(Dictionary<byte, object> table) => new(table);

    private protected override void WriteEntries(IWriter writer, Dictionary<byte, object> table)
    {
        Count.Write(writer, table.Count);
        var universal = new UniversalParam { SupportUnknownTypes = true };
        foreach (var (key, value) in table)
        {
            writer.Write(key);
            universal.Write(writer, value);
        }
    }

    private protected override void ReadEntries(IReader reader, Dictionary<byte, object> table)
    {
        var universal = new UniversalParam { SupportUnknownTypes = true };
        for (var left = Count.Read(reader); left > 0; left--)
        {
            byte key = 0;
            reader.Read(ref key);
            table[key] = universal.ReadNext(reader);
        }
    }
}

/// <summary>A <see cref="DataTable"/>, at most 32,767 entries.</summary>
public sealed class DataTableParam(bool isOptional) : TableParam<DataTable>(isOptional)
{
    private static readonly CountPrefix Count = new(short.MaxValue);

    public DataTableParam()
        : this(false)
    {
    }

    private protected override string UnsetReport => "DataTableParam value not seted, debug data = ";

    private protected override DataTable Copy(DataTable table) => table.Clone();

    private protected override void WriteEntries(IWriter writer, DataTable table)
    {
        Count.Write(writer, table.Count);
        var universal = new UniversalParam { SupportUnknownTypes = true };
        foreach (var (key, value) in table)
        {
            universal.Write(writer, key);
            universal.Write(writer, value);
        }
    }

    private protected override void ReadEntries(IReader reader, DataTable table)
    {
        var universal = new UniversalParam { SupportUnknownTypes = true };
        for (var left = Count.Read(reader); left > 0; left--)
        {
            var key = universal.ReadNext(reader);
            table[key] = universal.ReadNext(reader);
        }
    }
}
