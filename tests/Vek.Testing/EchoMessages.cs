using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Testing;

/// <summary>A request that the scripted server sends back as its response.</summary>
public sealed class EchoRequest() : NetworkRequest<EchoRequest>(251)
{
    public readonly StringParam Text = new();

    public override int MaxLength => int.MaxValue;
}

public sealed class EchoResponse() : NetworkResponse<EchoResponse>(251)
{
    public readonly StringParam Text = new();
}

/// <summary>A request to which the scripted server doesn't respond.</summary>
public sealed class IgnoredRequest() : NetworkRequest<IgnoredRequest>(ScriptedSession.IgnoredCode);

public sealed class EchoEvent() : NetworkEvent<EchoEvent>(251)
{
    public readonly ByteParam Score = new();
}
