using System.Diagnostics.CodeAnalysis;

namespace Vek.Network.TransmitProtocol;

/// <summary>A parameter with one value of a fixed type.</summary>
/// <param name="empty">What the parameter holds while nothing is set.</param>
public abstract class ValueParam<T>(T empty, bool isOptional) : BaseParam(isOptional), IObjectParam
{
    /// <summary>The value as it stands: what is written and where it is read to.</summary>
    protected T _value = empty;

    private readonly T _empty = empty;

    /// <summary>Asking for a value that nobody set is reported and gives the empty one.</summary>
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

    /// <summary>The value, or the empty one without a report.</summary>
    public T ValueOrDefault => IsInitialized ? _value : _empty;

    /// <summary>The value when there is one: for messages that hold only what changed.</summary>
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

    /// <summary>Throws when the parameter refuses a value that is set. What comes from the wire is not asked.</summary>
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

/// <summary>A text; no text is kept as an empty one.</summary>
public sealed class StringParam(bool isOptional) : ValueParam<string>("", isOptional)
{
    public StringParam()
        : this(false)
    {
    }

    public override void Write(IWriter writer) => writer.Write(_value);

    protected override void ReadValue(IReader reader) => reader.Read(ref _value);
}
