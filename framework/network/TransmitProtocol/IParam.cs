namespace Vek.Network.TransmitProtocol;

/// <summary>A part of a message that writes and reads itself.</summary>
public interface IParam
{
    void Write(IWriter writer);

    void Read(IReader reader);
}

/// <summary>A parameter whose value can be handled without knowing its type.</summary>
public interface IObjectParam
{
    /// <summary>Setting it takes exactly the parameter's own type.</summary>
    object? Value { get; set; }
}

/// <summary>A parameter that can stand for a count.</summary>
public interface IIntegerParam
{
    int Value { get; set; }
}
