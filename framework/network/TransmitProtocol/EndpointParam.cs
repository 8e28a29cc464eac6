using System.Globalization;

namespace Vek.Network.TransmitProtocol;

/// <summary>An IPv4 address string, serialized as four bytes. A string that doesn't have four parts is sent as 0.0.0.0.</summary>
public sealed class EndpointParam(bool isOptional) : ValueParam<string>("", isOptional)
{
    private const int Size = 4;

    public EndpointParam()
        : this(false)
    {
    }

    public override void Write(IWriter writer)
    {
        var numbers = _value.Split('.');
        var address = new byte[Size];
        if (numbers.Length == Size)
            address = Array.ConvertAll(numbers, number => byte.Parse(number, NumberStyles.None, CultureInfo.InvariantCulture));

        writer.Write(address);
    }

    protected override void ReadValue(IReader reader)
    {
        var numbers = new byte[Size];
        foreach (ref var number in numbers.AsSpan())
            reader.Read(ref number);

        _value = string.Join('.', numbers);
    }
}
