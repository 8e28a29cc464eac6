using Vek.Network.Service;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Server.Contracts;

/// <summary>Requests the key with which servers register with the master server.</summary>
public sealed class ServerKeyRequest() : ServiceRequest<ServerKeyRequest>(ServiceRequestCode.ServerKey, new MasterChannel());

public sealed class ServerKeyResponse() : ServiceResponse<ServerKeyResponse>(ServiceRequestCode.ServerKey, null)
{
    public readonly StringParam Key = new();
}
