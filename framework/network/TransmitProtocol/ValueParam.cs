using System.Diagnostics.CodeAnalysis;

namespace Vek.Network.TransmitProtocol;

/// <summary>A parameter with one value of a fixed type.</summary>
/// <param name="empty">What an unset parameter holds.</param>
public abstract class ValueParam<T>(T empty, bool isOptional) : BaseParam(isOptional), IObjectParam
{
    private readonly T _empty = empty;
    private T _value = empty;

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
            Store(accepted);
        }
    }

    /// <summary>The same without a report.</summary>
    public T ValueOrDefault => IsInitialized ? _value : _empty;

    object? IObjectParam.Value
    {
        get => Value;
        set => Value = (T?)value;
    }

    /// <summary>The value as it stands, for writing.</summary>
    protected T Stored => _value;

    public override void Cleanup()
    {
        _value = _empty;
        base.Cleanup();
    }

    /// <summary>Throws when the parameter refuses a value. What was read from the wire is not asked.</summary>
    protected virtual void Check(T value)
    {
    }

    protected void Store(T value)
    {
        _value = value;
        IsInitialized = true;
    }
}
