using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Testing;

/// <summary>The scripted server sends it back as its response.</summary>
public sealed class EchoRequest() : NetworkRequest<EchoRequest>(221)
{
    public readonly StringParam Text = new();
}

public sealed class EchoResponse() : NetworkResponse<EchoResponse>(221)
{
    public readonly StringParam Text = new();
}

/// <summary>The scripted server does not answer it.</summary>
public sealed class IgnoredRequest() : NetworkRequest<IgnoredRequest>(ScriptedSession.IgnoredCode);

public sealed class EchoEvent() : NetworkEvent<EchoEvent>(221)
{
    public readonly ByteParam Score = new();
}
