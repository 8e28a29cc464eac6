namespace Vek.Network.TransmitProtocol;

/// <summary>A serializable part of a message.</summary>
public interface IParam
{
    void Write(IWriter writer);

    void Read(IReader reader);
}

/// <summary>A parameter with untyped access to its value.</summary>
public interface IObjectParam
{
    /// <summary>The boxed value. The setter requires exactly the parameter's value type.</summary>
    object? Value { get; set; }
}

/// <summary>A parameter whose value can be accessed as an int, such as a count.</summary>
public interface IIntegerParam
{
    int Value { get; set; }
}
