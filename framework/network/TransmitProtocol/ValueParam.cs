using System.Diagnostics.CodeAnalysis;

namespace Vek.Network.TransmitProtocol;

/// <summary>A parameter with one value of a fixed type.</summary>
/// <param name="empty">The value while the parameter is unset.</param>
public abstract class ValueParam<T>(T empty, bool isOptional) : BaseParam(isOptional), IObjectParam
{
    /// <summary>The stored value, which is written and read directly.</summary>
    protected T _value = empty;

    private readonly T _empty = empty;

    /// <summary>The value. Reading it while unset logs an error and returns the empty value.</summary>
    [AllowNull]
    public T Value
    {
        get
        {
            CheckInitialized();
            return _value;
        }

        set
        {
            var accepted = value ?? _empty;
            Check(accepted);
            _value = accepted;
            IsInitialized = true;
        }
    }

    /// <summary>The value, or the empty value if unset. Doesn't log.</summary>
    public T ValueOrDefault => IsInitialized ? _value : _empty;

    /// <summary>Returns the value if set, otherwise <paramref name="current"/>. Useful for delta updates.</summary>
    public T ValueOr(T current) => IsInitialized ? _value : current;

    object? IObjectParam.Value
    {
        get => Value;
        set => Value = (T?)value;
    }

    public sealed override void Read(IReader reader)
    {
        ReadValue(reader);
        IsInitialized = true;
    }

    public override void Cleanup()
    {
        _value = _empty;
        base.Cleanup();
    }

    protected abstract void ReadValue(IReader reader);

    /// <summary>Validates a value that is being set, and throws to reject it. Not called for deserialized values.</summary>
    protected virtual void Check(T value)
    {
    }
}

public sealed class BoolParam(bool isOptional) : ValueParam<bool>(false, isOptional)
{
    public BoolParam()
        : this(false)
    {
    }

    public override void Write(IWriter writer) => writer.Write(_value);

    protected override void ReadValue(IReader reader) => reader.Read(ref _value);
}

/// <summary>A string. Null is stored as an empty string.</summary>
public sealed class StringParam(bool isOptional) : ValueParam<string>("", isOptional)
{
    public StringParam()
        : this(false)
    {
    }

    public override void Write(IWriter writer) => writer.Write(_value);

    protected override void ReadValue(IReader reader) => reader.Read(ref _value);
}
