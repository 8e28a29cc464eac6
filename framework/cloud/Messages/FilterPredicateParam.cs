using Vek.Cloud.Rooms;
using Vek.Core.Logging;
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Messages;

/// <summary>A filter predicate, serialized as a one-byte operator followed by the value.</summary>
public sealed class FilterPredicateParam(bool isOptional) : BaseParam(isOptional), IObjectParam
{
    private const int LogLevel = 2;

    private readonly UniversalParam _value = new();
    private FilterOperator _operator;

    public FilterPredicateParam()
        : this(false)
    {
    }

    public FilterOperator FilterOperator => _operator;

    public object? FilterValue => _value.Value;

    /// <summary>The predicate. Reading it throws if the received operator and value are invalid.</summary>
    public FilterPredicate Value
    {
        get
        {
            CheckInitialized();
            return FilterPredicate.Create(_operator, FilterValue ?? throw new InvalidOperationException("The predicate has no value."));
        }

        set
        {
            _operator = value.FilterOperator;
            _value.Value = value.FilterValue;
            IsInitialized = true;
        }
    }

    object? IObjectParam.Value
    {
        get => Value;
        set => Value = (FilterPredicate)value!;
    }

    public override void Write(IWriter writer)
    {
        Log.Info("  ==> Filter predicate write", LogLevel);
        writer.Write((byte)_operator);
        _value.Write(writer);
    }

    public override void Read(IReader reader)
    {
        Log.Info("  <== Filter predicate read", LogLevel);
        byte number = 0;
        reader.Read(ref number);
        _operator = (FilterOperator)number;
        _value.Read(reader);
        IsInitialized = true;
    }

    public override void Cleanup()
    {
        _operator = FilterOperator.Equal;
        _value.Cleanup();
        base.Cleanup();
    }
}
