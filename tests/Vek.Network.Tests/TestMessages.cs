using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Network.Tests;

public sealed class CountRequest() : NetworkRequest<CountRequest>(100)
{
    public readonly IntParam Count = new();
}

public sealed class CountResponse() : NetworkResponse<CountResponse>(100);

public sealed class NewsEvent() : NetworkEvent<NewsEvent>(100)
{
    public readonly StringParam Text = new(isOptional: true);
}
