/*
 * Serializes dictionaries whose values can have different types, as a count followed by key and
 * value pairs. The base class owns the stored table, its copying on assignment and the nesting
 * limit, while the derived classes encode the entries. Values pass through a UniversalParam, which
 * may create another table parameter, so reading and writing can recurse.
 */
using Vek.Core.Collections;
using Vek.Core.Logging;

namespace Vek.Network.TransmitProtocol;

/// <summary>A table of dynamically typed values. Reading an unset value creates an empty table that can be filled in place.</summary>
public abstract class TableParam<T>(bool isOptional) : BaseParam(isOptional), IObjectParam
    where T : class, new()
{
    private T? _value;

    /// <summary>The table. Setting it stores a copy.</summary>
    public T Value
    {
        // Returns the stored table itself, not a copy. Even a mere read marks an unset parameter
        // as initialized, so ParamsCollection will then send an optional one as present.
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

    /// <summary>The error logged when an unset table is written.</summary>
    private protected abstract string UnsetErrorMessage { get; }

    public override void Write(IWriter writer)
    {
        if (_value == null)
            Log.Error(UnsetErrorMessage + DebugData);

        // The counter belongs to DataTable rather than T, so both table types share one limit per
        // thread. Leaving the method lowers it again, even after an exception.
        using var level = Nesting<DataTable>.Enter(DataTable.MaxDepth);
        WriteEntries(writer, _value ?? new T()); // write an empty table to keep the reader aligned
    }

    public override void Read(IReader reader)
    {
        using var level = Nesting<DataTable>.Enter(DataTable.MaxDepth);
        // Fills a separate table and stores it last, so a read that fails midway leaves the
        // previous value in place.
        var table = new T();
        ReadEntries(reader, table);
        Store(table);
    }

    public override void Cleanup()
    {
        // Drops the reference instead of clearing the table, so a caller that still holds it keeps
        // its entries.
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

/// <summary>A table with byte keys and at most 255 entries.</summary>
public sealed class ByteTableParam(bool isOptional = false) : TableParam<Dictionary<byte, object>>(isOptional)
{
    private static readonly CountPrefix Count = new(byte.MaxValue);

    private protected override string UnsetErrorMessage => "value is not set, debug data = ";

    /// <summary>
    /// Copies the entries only: a nested array or table is still shared with the caller's
    /// dictionary.
    /// </summary>
    private protected override Dictionary<byte, object> Copy(Dictionary<byte, object> table) => new(table);

    private protected override void WriteEntries(IWriter writer, Dictionary<byte, object> table)
    {
        Count.Write(writer, table.Count);
        var universal = new UniversalParam { SupportUnknownTypes = true };
        // An int under a byte key takes 8 bytes: 1 for the key, 2 for the length, 1 for the type
        // tag and 4 for the int. ReadEntries must set SupportUnknownTypes too, or it would take
        // the length for a tag.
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
            // A repeated key overwrites the earlier entry instead of throwing.
            table[key] = universal.ReadNext(reader);
        }
    }
}

/// <summary>A <see cref="DataTable"/> with at most 32,767 entries.</summary>
public sealed class DataTableParam(bool isOptional) : TableParam<DataTable>(isOptional)
{
    private static readonly CountPrefix Count = new(short.MaxValue);

    public DataTableParam()
        : this(false)
    {
    }

    private protected override string UnsetErrorMessage => "DataTableParam value not seted, debug data = ";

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
            // The key must be read first, as it was written. Reusing the instance doesn't disturb
            // it, because each read creates a new inner parameter.
            var key = universal.ReadNext(reader);
            table[key] = universal.ReadNext(reader);
        }
    }
}
