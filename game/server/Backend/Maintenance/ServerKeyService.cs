using Grimtread.Server.Contracts;
using Vek.Cloud.Service;
using Vek.Network.Service;

namespace Grimtread.Server.Backend.Maintenance;

/// <summary>Gives the servers the key with which they register. Clients can't request it, because they can't reach the service bus.</summary>
public sealed class ServerKeyService(string key) : BackendService
{
    [ServiceRequestHandler(ServiceRequestCode.ServerKey)]
    public IServiceResponse OnRequest(IServiceRequest request)
    {
        var response = CreateResponse<ServerKeyResponse>(request);
        response.Key.Value = key;
        return response;
    }
}
