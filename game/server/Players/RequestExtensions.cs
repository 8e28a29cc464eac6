/*
 * Builds typed replies to network requests: CreateSuccessResponse gets its object from
 * CreateResponse and then fills in the flag.
 */
using Grimtread.Model.Messages;
using Vek.Network.GameServer;

namespace Grimtread.Server.Players;

public static class RequestExtensions
{
    /// <summary>
    /// T must be the type that the factory makes for this request, otherwise the cast throws.
    /// </summary>
    public static T CreateResponse<T>(this INetworkRequest request)
        where T : class, INetworkResponse =>
        (T)NetworkOperationFactory.CreateResponse(request)!;

    /// <summary>Creates a response that holds only the success flag.</summary>
    public static T CreateSuccessResponse<T>(this INetworkRequest request, bool isSuccessful)
        where T : SuccessResponse<T>
    {
        var response = request.CreateResponse<T>();
        response.IsSuccessful.Value = isSuccessful;
        return response;
    }
}
